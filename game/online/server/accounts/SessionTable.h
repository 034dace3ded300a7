#pragma once

#include "game/online/server/storage/Database.h"

// Statements for sessions, passwords and known devices. A client signs in again with the token of its session. Checking
// a password takes time, so statements that depend on it require that the account still has the hash that was checked.

namespace game::online {

/// The form in which the database holds a session's token: it never knows the token itself.
std::string StoredToken(std::string_view token);

/// Opens a session. Refused unless the account has the password with this hash.
std::vector<Statement> OpenSession(const std::string& session, const std::string& userId, const std::string& hash,
                                   int64_t now);
/// Prolongs a session. Refused if it has ended.
std::vector<Statement> GoOnWithSession(const std::string& session, int64_t now);
Statement EndSession(const std::string& session);
/// Finds the tokens of the user's open sessions.
Statement FindSessionsOf(const std::string& userId);

/// Ends all sessions of the account and forgets its devices. Refused unless it has the password with the old hash.
///
/// A password that was sent by mail stays valid. A thief who changes the password again and again would otherwise keep
/// the owner out.
std::vector<Statement> SetPassword(const std::string& userId, const std::string& old, const std::string& hash);

/// Keeps the hash of a password that is sent by mail, in place of the last one. Refused if there is no such account, or
/// if another password has just been sent.
Statement AddRecovery(const std::string& userId, const std::string& hash, int64_t now);
/// Makes the mailed password with this hash the account's own, and ends all sessions and devices as SetPassword does.
/// Refused unless this password is the last one that was mailed, and is still unused.
std::vector<Statement> UseRecovery(const std::string& userId, const std::string& hash);
/// Ends the mailed password without using it.
Statement EndRecovery(const std::string& userId);

/// Keeps the device as one from which the user has signed in. It is a secret that the program has made for itself;
/// older programs send an empty one, which isn't kept.
std::vector<Statement> RememberDevice(const std::string& userId, const std::string& device, int64_t now);

/// What counts at a sign-in besides the account's own password.
struct OtherWaysIn {
  /// Hash of the password that was sent by mail; empty if there is no unused one.
  std::string MailedPassword;
  /// Whether the user has signed in from this device before.
  bool IsDeviceKnown = false;
};
Statement FindOtherWaysIn(const std::string& userId, const std::string& device, int64_t now);
OtherWaysIn OtherWaysInOf(const Rows& rows);

}  // namespace game::online
