#pragma once

#include "game/online/server/storage/Database.h"

// Statements for sessions, passwords and known devices. A client signs in again with the token of its session. Checking
// a password takes time, so statements that depend on it require that the account still has the hash that was checked.

namespace game::online {

/// Returns the hash by which the database knows a session. The token itself isn't stored, so nobody can sign in with
/// what stands in the database.
std::string StoredToken(std::string_view token);

/// Opens a session. The statements are refused if the account no longer has the password with this hash.
std::vector<Statement> OpenSession(const std::string& session, const std::string& userId, const std::string& hash,
                                   int64_t now);
/// Prolongs a session. The statements are refused if the session has ended.
std::vector<Statement> GoOnWithSession(const std::string& session, int64_t now);
Statement EndSession(const std::string& session);
/// Finds the tokens of the user's open sessions.
Statement FindSessionsOf(const std::string& userId);

/// Gives the account a new password with the hash `hash`, ends all sessions, and forgets the known devices. The
/// statements are refused if the hash of the account's password is no longer `old`.
///
/// A password that was sent by mail stays valid. Otherwise, a thief who changes the password again and again could keep
/// the owner out.
std::vector<Statement> SetPassword(const std::string& userId, const std::string& old, const std::string& hash);

/// Stores the hash of a password that is sent by mail, in place of the last one that was mailed. The statement is
/// refused if there is no such account, or if another password was mailed a short time ago.
Statement AddRecovery(const std::string& userId, const std::string& hash, int64_t now);
/// Makes the mailed password with this hash the account's own. Also ends all sessions and forgets the known devices.
/// The statements are refused if another password was mailed later, or if this one has already been used.
std::vector<Statement> UseRecovery(const std::string& userId, const std::string& hash);
/// Makes a mailed password invalid that hasn't been used.
Statement EndRecovery(const std::string& userId);

/// Stores that the user has signed in from this device. `device` is a secret text that the client has made for itself.
/// Older clients send an empty text, which isn't stored.
std::vector<Statement> RememberDevice(const std::string& userId, const std::string& device, int64_t now);

/// What the server needs for a sign-in besides the account's own password.
struct OtherWaysIn {
  /// Hash of the password that was sent by mail; empty if there is no unused one.
  std::string MailedPassword;
  /// Whether the user has signed in from this device before.
  bool IsDeviceKnown = false;
};
Statement FindOtherWaysIn(const std::string& userId, const std::string& device, int64_t now);
OtherWaysIn OtherWaysInOf(const Rows& rows);

}  // namespace game::online
