#include "game/online/server/accounts/Accounts.h"

#include <fmt/format.h>
#include <openssl/sha.h>

#include <algorithm>

#include "game/foundation/StringValider.h"

namespace game::online {

namespace {

constexpr int64_t SessionLife = int64_t{90} * 24 * 60 * 60 * 1000;
constexpr size_t ShortestPassword = 6;
constexpr size_t LongestPassword = 100;

/// All columns of an account, in the order in which AccountOf reads them.
#define ACCOUNT_COLUMNS \
  "id, coalesce(username, ''), coalesce(email, ''), coalesce(display_name, ''), created, last_login, password"
constexpr size_t PasswordColumn = 6;

constexpr const char* AddAccount =
    "INSERT INTO accounts (id, username, email, display_name, password, created, last_login) "
    "VALUES ($1, nullif($2, ''), nullif($3, ''), nullif($4, ''), $5, $6, $6) ON CONFLICT DO NOTHING";
constexpr const char* FindTaken =
    "SELECT CASE WHEN username = $1 THEN 1 ELSE 0 END, CASE WHEN email = $2 THEN 1 ELSE 0 END FROM accounts "
    "WHERE username = $1 OR email = $2 OR display_name = $3";
constexpr const char* FindByUsername = "SELECT " ACCOUNT_COLUMNS " FROM accounts WHERE username = $1";
constexpr const char* FindByEmail = "SELECT " ACCOUNT_COLUMNS " FROM accounts WHERE email = $1";
constexpr const char* FindBySession =
    "SELECT " ACCOUNT_COLUMNS
    " FROM accounts WHERE id = (SELECT account FROM sessions WHERE token = $1 AND expires > $2)";
constexpr const char* AddSession = "INSERT INTO sessions (token, account, expires) VALUES ($1, $2, $3)";
constexpr const char* EndSession = "DELETE FROM sessions WHERE token = $1";
constexpr const char* SetLastLogin = "UPDATE accounts SET last_login = $2 WHERE id = $1";
constexpr const char* ReadUserData = "SELECT name, value FROM user_data WHERE account = $1";
constexpr const char* ReadStatistics = "SELECT name, value, version FROM statistics WHERE account = $1";

Account AccountOf(const Row& row) {
  const auto text = [&row](size_t column) { return std::get<std::string>(row[column]); };
  return {.UserId = text(0),
          .Username = text(1),
          .DisplayName = text(2 + 1),
          .Email = text(2),
          .Created = std::get<int64_t>(row[4]),
          .LastLogin = std::get<int64_t>(row[5])};
}

std::string Hex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<uint8_t>(byte));
  return text;
}

std::string Lower(std::string text) {
  std::ranges::transform(text, text.begin(),
                         [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
  return text;
}

const Error Unavailable{1, "The server can't do that at the moment.", {}};

}  // namespace

std::string StoredToken(std::string_view token) {
  uint8_t digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const uint8_t*>(token.data()), token.size(), digest);
  return Hex({reinterpret_cast<const char*>(digest), sizeof(digest)});
}

void Accounts::Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply) {
  if (request.Password.size() < ShortestPassword || request.Password.size() > LongestPassword) {
    reply.Refuse({static_cast<int32_t>(AccountError::InvalidParameters),
                  "Invalid input parameters.",
                  {"Password must be between 6 and 100 characters."}});
    return;
  }
  if (!StringValider::IsValidEmailAdress(request.Email)) {
    reply.Refuse(AccountError::InvalidParameters, "Invalid input parameters.");
    return;
  }
  const auto now = office.Surroundings.Now();
  const auto id = Hex(office.Surroundings.RandomBytes(8));
  const auto email = Lower(request.Email);
  office.Surroundings.HashPassword(
      request.Password, [=, this, connection = caller.Connection](const std::string& hash) {
        const Statement add{AddAccount, {id, request.Username, email, request.DisplayName, hash, now}, true};
        office.Storage.Write({add}, [=, this](WriteResult result) {
          if (result == WriteResult::Written) {
            office.Storage.Read({FindByEmail, {email}},
                                [=, this](const Rows& added) { admit(connection, added.at(0), true, reply); });
            return;
          }
          if (result == WriteResult::Failed) return reply.Refuse(Unavailable);
          office.Storage.Read({FindTaken, {request.Username, email, request.DisplayName}}, [=](const Rows& taken) {
            const auto is = [&taken](size_t column) {
              return std::ranges::any_of(taken, [column](const Row& row) { return row[column] == Cell(int64_t{1}); });
            };
            if (is(0)) return reply.Refuse(AccountError::UsernameNotAvailable, "Username not available");
            if (is(1)) return reply.Refuse(AccountError::EmailNotAvailable, "Email address not available");
            reply.Refuse(AccountError::DisplayNameNotAvailable, "Display name not available");
          });
        });
      });
}

void Accounts::Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply) {
  const bool byEmail = StringValider::IsValidEmailAdress(request.UsernameOrEmail);
  const Statement find = byEmail ? Statement{FindByEmail, {Lower(request.UsernameOrEmail)}}
                                 : Statement{FindByUsername, {request.UsernameOrEmail}};
  office.Storage.Read(find, [=, this, connection = caller.Connection](const Rows& found) {
    // A wrong name takes as long as a wrong password, and gets the same answer.
    const auto hash = found.empty() ? std::string() : std::get<std::string>(found[0][PasswordColumn]);
    const auto account = found.empty() ? Row() : found[0];
    office.Surroundings.CheckPassword(request.Password, hash, [=, this](bool right) {
      if (!right || account.empty()) return reply.Refuse(AccountError::InvalidPassword, "Invalid username or password");
      admit(connection, account, false, reply);
    });
  });
}

void Accounts::Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply) {
  const Statement find{FindBySession, {StoredToken(request.Token), office.Surroundings.Now()}};
  office.Storage.Read(find, [=, this, connection = caller.Connection](const Rows& found) {
    if (found.empty()) return reply.Refuse(AccountError::NotSignedIn, "The session has ended");
    admit(connection, found[0], false, reply);
  });
}

void Accounts::Answer(Caller& caller, const SignOut&, Reply<Nothing> reply) {
  office.Storage.Write({{EndSession, {caller.Session}}}, [reply](WriteResult) { reply(); });
}

void Accounts::Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply) {
  reply(caller.Tokens[request.Service] = newToken());
}

void Accounts::admit(ConnectionId connection, const Row& account, bool newlyCreated, const Reply<SignedIn>& reply) {
  SignedIn answer{.Token = newToken(),
                  .NewlyCreated = newlyCreated,
                  .Account = AccountOf(account),
                  .UserData = {},
                  .Statistics = {}};
  const auto id = answer.Account.UserId;
  const auto now = office.Surroundings.Now();
  const auto session = StoredToken(answer.Token);
  const auto filled = std::make_shared<SignedIn>(std::move(answer));
  office.Storage.Write({{AddSession, {session, id, now + SessionLife}}, {SetLastLogin, {id, now}}}, [](WriteResult) {});
  office.Storage.Read({ReadUserData, {id}}, [filled](const Rows& rows) {
    for (const auto& row : rows) filled->UserData[std::get<std::string>(row[0])] = std::get<std::string>(row[1]);
  });
  office.Storage.Read({ReadStatistics, {id}}, [=, this](const Rows& rows) {
    for (const auto& row : rows) {
      filled->Statistics.push_back({std::get<std::string>(row[0]), static_cast<int32_t>(std::get<int64_t>(row[1])),
                                    static_cast<int32_t>(std::get<int64_t>(row[2]))});
    }
    if (auto* caller = office.Callers.Find(connection)) {
      caller->UserId = id;
      caller->DisplayName = filled->Account.DisplayName;
      caller->Session = session;
      office.Surroundings.Admit(connection);
      reply(*filled);
    }
  });
}

std::string Accounts::newToken() {
  return Hex(office.Surroundings.RandomBytes(32));
}

}  // namespace game::online
