#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/Office.h"

// Anybody can sign up with the address of somebody else. So few mails a day go to one address, and nothing stands in
// them that anybody has typed.

namespace game::online {

/// Written before the mail is sent. Refused where the letter box of this address has had enough mails today; those that
/// somebody there may have asked for count apart.
Statement CountMail(const std::string& email, bool isAskedFor, int64_t now);

/// Sends a new password to the address of the account.
void SendRecoveryMail(Office office, const Account& account, const std::string& password);
/// A game waits for him. He is called once until he has come back to it, and only if he wants that.
void CallToGame(Office office, const std::string& userId, const RoomState& room);

}  // namespace game::online
