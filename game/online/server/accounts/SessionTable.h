#pragma once

#include "game/online/server/storage/Database.h"

// Tokens that sign in again, and the passwords behind them. Whoever has given a password waits until it is checked and
// until his session is written. Here it is asked whether the account still has that password.

namespace game::online {

/// The form in which the database holds a session's token: it never knows the token itself.
std::string StoredToken(std::string_view token);

/// Refused unless the account has the password with this hash.
std::vector<Statement> OpenSession(const std::string& session, const std::string& userId, const std::string& hash,
                                   int64_t now);
/// Refused where it has ended.
std::vector<Statement> GoOnWithSession(const std::string& session, int64_t now);
Statement EndSession(const std::string& session);
/// A row for each that goes on.
Statement FindSessionsOf(const std::string& userId);

/// Ends all sessions, and what was sent by mail before. Refused unless the account has the password with the old hash.
std::vector<Statement> SetPassword(const std::string& userId, const std::string& old, const std::string& hash);

/// A password that was sent by mail. The first use makes it the account's own. Refused where there is no such account,
/// and where another one has just been sent.
Statement AddRecovery(const std::string& email, const std::string& hash, int64_t now);
/// Its hash.
Statement FindRecovery(const std::string& userId, int64_t now);
/// Refused unless it waits.
Statement UseRecovery(const std::string& userId, const std::string& hash);

/// From which he has been in this account. The device is a secret that the program has made for itself; empty from
/// older programs.
Statement FindDevice(const std::string& userId, const std::string& device);
std::vector<Statement> RememberDevice(const std::string& userId, const std::string& device, int64_t now);

}  // namespace game::online
