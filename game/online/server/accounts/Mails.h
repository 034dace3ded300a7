#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/Office.h"

// Mails to users. Anybody can sign up with somebody else's address. So only a few mails a day go to one address, and
// they contain no text that a user has typed.

namespace game::online {

/// Returns the statement that counts a mail before it is sent. The statement is refused if the mailbox has had enough
/// mails within a day. Mails that a user has asked for are counted separately.
Statement CountMail(const std::string& email, bool isAskedFor, int64_t now);

/// Sends a new password to the address of the account.
void SendRecoveryMail(Office office, const Account& account, const std::string& password);
/// Sends a mail that it is the user's turn in a game, if the user wants such mails. Sends no further mail about the
/// same room until the user has been back there.
void CallToGame(Office office, const std::string& userId, const RoomState& room);

}  // namespace game::online
