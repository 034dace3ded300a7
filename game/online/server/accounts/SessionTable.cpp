#include "game/online/server/accounts/SessionTable.h"

#include <fmt/format.h>
#include <openssl/sha.h>

namespace game::online {

namespace {

constexpr int64_t Minute = 60 * 1000;
constexpr int64_t SessionLife = int64_t{90} * 24 * 60 * Minute;
constexpr int64_t RecoveryLife = int64_t{24} * 60 * Minute;
/// The shortest time between two passwords that are mailed to the same account, in milliseconds.
constexpr int64_t BetweenRecoveries = 5 * Minute;

constexpr const char* Open =
    "INSERT INTO sessions (token, account, expires) SELECT $1, id, $3 FROM accounts WHERE id = $2 AND password = $4";
/// Ends the oldest sessions of an account that has too many, so that nobody fills the disk with sessions.
constexpr const char* EndOldest =
    "DELETE FROM sessions WHERE account = $1 AND expires < "
    "(SELECT expires FROM sessions WHERE account = $1 ORDER BY expires DESC LIMIT 1 OFFSET 20)";
/// Prolongs a session, even an expired one that isn't deleted yet. So nobody is signed out because a clock is wrong for
/// a while.
constexpr const char* GoOn =
    "UPDATE sessions SET expires = CASE WHEN expires > $2 THEN expires ELSE $2 END WHERE token = $1";
constexpr const char* SetLastLogin =
    "UPDATE accounts SET last_login = $2 WHERE id = (SELECT account FROM sessions WHERE token = $1)";
constexpr const char* End = "DELETE FROM sessions WHERE token = $1";
constexpr const char* FindAll = "SELECT token FROM sessions WHERE account = $1";

constexpr const char* Replace = "UPDATE accounts SET password = $3 WHERE id = $1 AND password = $2";
constexpr const char* EndAll = "DELETE FROM sessions WHERE account = $1";
constexpr const char* ForgetDevices = "DELETE FROM homes WHERE account = $1";

constexpr const char* Recover =
    "INSERT INTO recoveries (account, password, sent) SELECT id, $2, $3 FROM accounts "
    "WHERE id = $1 AND password <> '' "
    "ON CONFLICT (account) DO UPDATE SET password = excluded.password, sent = excluded.sent "
    "WHERE recoveries.sent NOT BETWEEN excluded.sent - $4 AND excluded.sent";
constexpr const char* ReplaceByRecovery =
    "UPDATE accounts SET password = $2 WHERE id = $1 AND EXISTS "
    "(SELECT 1 FROM recoveries WHERE account = $1 AND recoveries.password = $2)";
constexpr const char* EndRecoveries = "DELETE FROM recoveries WHERE account = $1";

/// Finds one row, whose columns are the fields of OtherWaysIn.
constexpr const char* FindWaysIn =
    "SELECT coalesce((SELECT password FROM recoveries WHERE account = $1 AND sent > $2), ''), "
    "(SELECT count(*) FROM homes WHERE account = $1 AND place = $3)";
constexpr const char* Remember =
    "INSERT INTO homes (account, place, last) SELECT id, $2, $3 FROM accounts WHERE id = $1 "
    "ON CONFLICT (account, place) DO UPDATE SET last = excluded.last";
constexpr const char* ForgetOldest =
    "DELETE FROM homes WHERE account = $1 AND last < "
    "(SELECT last FROM homes WHERE account = $1 ORDER BY last DESC LIMIT 1 OFFSET 20)";

/// Returns the text by which a device is stored: a hash that doesn't reveal the device.
std::string placeOf(const std::string& userId, const std::string& device) {
  return StoredToken(userId + device);
}

}  // namespace

std::string StoredToken(std::string_view token) {
  uint8_t digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const uint8_t*>(token.data()), token.size(), digest);
  std::string text;
  for (const auto byte : digest) text += fmt::format("{:02x}", byte);
  return text;
}

std::vector<Statement> OpenSession(const std::string& session, const std::string& userId, const std::string& hash,
                                   int64_t now) {
  return {
      {Open, {session, userId, now + SessionLife, hash}, true}, {EndOldest, {userId}}, {SetLastLogin, {session, now}}};
}

std::vector<Statement> GoOnWithSession(const std::string& session, int64_t now) {
  return {{GoOn, {session, now + SessionLife}, true}, {SetLastLogin, {session, now}}};
}

Statement EndSession(const std::string& session) {
  return {End, {session}};
}

Statement FindSessionsOf(const std::string& userId) {
  return {FindAll, {userId}};
}

std::vector<Statement> SetPassword(const std::string& userId, const std::string& old, const std::string& hash) {
  return {{Replace, {userId, old, hash}, true}, {EndAll, {userId}}, {ForgetDevices, {userId}}};
}

Statement AddRecovery(const std::string& userId, const std::string& hash, int64_t now) {
  return {Recover, {userId, hash, now, BetweenRecoveries}, true};
}

std::vector<Statement> UseRecovery(const std::string& userId, const std::string& hash) {
  return {
      {ReplaceByRecovery, {userId, hash}, true}, EndRecovery(userId), {EndAll, {userId}}, {ForgetDevices, {userId}}};
}

Statement EndRecovery(const std::string& userId) {
  return {EndRecoveries, {userId}};
}

Statement FindOtherWaysIn(const std::string& userId, const std::string& device, int64_t now) {
  return {FindWaysIn, {userId, now - RecoveryLife, placeOf(userId, device)}};
}

OtherWaysIn OtherWaysInOf(const Rows& rows) {
  return {std::get<std::string>(rows[0][0]), std::get<int64_t>(rows[0][1]) > 0};
}

std::vector<Statement> RememberDevice(const std::string& userId, const std::string& device, int64_t now) {
  if (device.empty()) return {};
  return {{Remember, {userId, placeOf(userId, device), now}}, {ForgetOldest, {userId}}};
}

}  // namespace game::online
