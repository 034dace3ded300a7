#include "game/online/server/accounts/Accounts.h"

#include <fmt/format.h>
#include <openssl/sha.h>

#include <algorithm>

#include "game/foundation/StringValider.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Mails.h"

namespace game::online {

namespace {

constexpr int64_t Minute = 60 * 1000;
constexpr int64_t SessionLife = int64_t{90} * 24 * 60 * Minute;
constexpr int64_t RecoveryLife = int64_t{24} * 60 * Minute;
/// So long an account gets no further mail.
constexpr int64_t BetweenMails = 5 * Minute;

constexpr const char* AddAccount =
    "INSERT INTO accounts (id, username, email, display_name, password, created, last_login) "
    "VALUES ($1, nullif($2, ''), nullif($3, ''), nullif($4, ''), $5, $6, $6) ON CONFLICT DO NOTHING";
constexpr const char* AddSession = "INSERT INTO sessions (token, account, expires) VALUES ($1, $2, $3)";
constexpr const char* ProlongSession = "UPDATE sessions SET expires = $2 WHERE token = $1";
constexpr const char* EndSession = "DELETE FROM sessions WHERE token = $1";
constexpr const char* EndOldSessions = "DELETE FROM sessions WHERE account = $1 AND expires <= $2";
constexpr const char* SetLastLogin = "UPDATE accounts SET last_login = $2 WHERE id = $1";
constexpr const char* ReadUserData = "SELECT name, value FROM user_data WHERE account = $1";
constexpr const char* AddRecovery =
    "INSERT INTO recoveries (account, password, sent) VALUES ($1, $2, $3) "
    "ON CONFLICT (account) DO UPDATE SET password = excluded.password, sent = excluded.sent "
    "WHERE recoveries.sent <= excluded.sent - $4";
constexpr const char* ReadRecovery = "SELECT password FROM recoveries WHERE account = $1 AND sent > $2";

std::string Hex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<uint8_t>(byte));
  return text;
}

/// Without signs that look alike.
std::string NewPassword(std::string_view bytes) {
  constexpr std::string_view Signs = "abcdefghijkmnpqrstuvwxyz23456789";
  std::string password;
  for (const char byte : bytes) password += Signs[static_cast<uint8_t>(byte) % Signs.size()];
  return password;
}

}  // namespace

std::string NewId(std::string_view randomBytes) {
  auto text = Hex(randomBytes);
  for (const size_t place : {8, 13, 18, 23}) text.insert(place, "-");
  return text;
}

std::string StoredToken(std::string_view token) {
  uint8_t digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const uint8_t*>(token.data()), token.size(), digest);
  return Hex({reinterpret_cast<const char*>(digest), sizeof(digest)});
}

void Accounts::Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply) {
  if (auto wrong = WhatIsWrong(request)) return reply.Refuse(std::move(*wrong));
  if (!countAsGuess(caller, request.Email)) return reply.Refuse(TooManyTries());
  const auto now = office.Surroundings.Now();
  const auto id = NewId(office.Surroundings.RandomBytes(16));
  const auto email = Lower(request.Email);
  office.Surroundings.HashPassword(
      request.Password, [=, this, connection = caller.Connection](const std::string& hash) {
        const Statement add{AddAccount, {id, request.Username, email, request.DisplayName, hash, now}, true};
        office.Storage.Write({add}, [=, this](WriteResult result) {
          if (result == WriteResult::Failed) return reply.Refuse(Unavailable());
          if (result == WriteResult::Refused) {
            const auto taken = FindTaken({}, request.Username, email, request.DisplayName);
            office.Storage.Read(taken, [reply](const Rows& rows) { reply.Refuse(WhatIsTaken(rows)); });
            return;
          }
          office.Storage.Read(FindAccount(AccountKey::Id, id), [=, this](const Rows& added) {
            admit(connection, added.at(0), openSession(added.at(0)), true, reply);
          });
        });
      });
}

void Accounts::Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply) {
  const bool byEmail = StringValider::IsValidEmailAdress(request.UsernameOrEmail);
  const auto find = FindAccount(byEmail ? AccountKey::Email : AccountKey::Username, request.UsernameOrEmail);
  office.Storage.Read(find, [=, this, connection = caller.Connection](const Rows& found) {
    check(connection, found.empty() ? Row() : found[0], request, reply);
  });
}

void Accounts::check(ConnectionId connection, const Row& account, const SignIn& request, const Reply<SignedIn>& reply) {
  const auto* caller = office.Callers.Find(connection);
  if (!caller) return;
  const auto name = account.empty() ? request.UsernameOrEmail : AccountOf(account).UserId;
  const auto now = office.Surroundings.Now();
  const auto wait = guesses.Try(caller->Address, name, now);
  if (!wait) return reply.Refuse(TooManyTries());
  waiting.emplace(now + *wait, [=, this, address = caller->Address] {
    // A wrong name takes as long as a wrong password, and gets the same answer.
    office.Surroundings.CheckPassword(request.Password, account.empty() ? std::string() : PasswordOf(account),
                                      [=, this](bool right) {
                                        const Reply<SignedIn> judged([=, this](const SignedIn* in, const Error& error) {
                                          if (in) guesses.WasRight(address, name);
                                          if (!in) guesses.WasWrong(address, name, office.Surroundings.Now());
                                          in ? reply(*in) : reply.Refuse(error);
                                        });
                                        if (right && !account.empty())
                                          return admit(connection, account, openSession(account), false, judged);
                                        signInWithMail(connection, account, request, judged);
                                      });
  });
}

void Accounts::signInWithMail(ConnectionId connection, const Row& account, const SignIn& request,
                              const Reply<SignedIn>& reply) {
  const Error wrong{static_cast<int32_t>(AccountError::InvalidPassword), "Invalid username or password", {}};
  if (account.empty()) return reply.Refuse(wrong);
  const auto id = AccountOf(account).UserId;
  const Statement read{ReadRecovery, {id, office.Surroundings.Now() - RecoveryLife}};
  office.Storage.Read(read, [=, this](const Rows& found) {
    if (found.empty()) return reply.Refuse(wrong);
    const auto hash = std::get<std::string>(found[0][0]);
    office.Surroundings.CheckPassword(request.Password, hash, [=, this](bool right) {
      if (!right) return reply.Refuse(wrong);
      office.Storage.Write(SetPassword(id, hash), [=, this](WriteResult result) {
        if (result != WriteResult::Written) return reply.Refuse(Unavailable());
        admit(connection, account, openSession(account), false, reply);
      });
    });
  });
}

void Accounts::Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply) {
  const auto find = FindAccountBySession(StoredToken(request.Token), office.Surroundings.Now());
  office.Storage.Read(find, [=, this, connection = caller.Connection](const Rows& found) {
    if (found.empty()) return reply.Refuse(AccountError::NotSignedIn, "The session has ended");
    admit(connection, found[0], request.Token, false, reply);
  });
}

void Accounts::Answer(Caller& caller, const SignOut&, Reply<Nothing> reply) {
  office.Storage.Write({{EndSession, {caller.Session}}}, [reply](WriteResult) { reply(); });
}

void Accounts::Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply) {
  reply(caller.Tokens[request.Service] = newToken());
}

void Accounts::Answer(Caller& caller, const RecoverPassword& request, Reply<Nothing> reply) {
  if (!office.Surroundings.SendsMail()) {
    return reply.Refuse(AccountError::NoMail, "This server sends no mail. Whoever runs it can set a new password.");
  }
  const auto now = office.Surroundings.Now();
  if (!countAsGuess(caller, request.Email)) return reply.Refuse(TooManyTries());
  // Whether there is such an account isn't given away.
  reply();
  office.Storage.Read(FindAccount(AccountKey::Email, request.Email), [=, this](const Rows& found) {
    if (found.empty()) return;
    const auto account = AccountOf(found[0]);
    const auto password = NewPassword(office.Surroundings.RandomBytes(12));
    office.Surroundings.HashPassword(password, [=, this](const std::string& hash) {
      const Statement add{AddRecovery, {account.UserId, hash, now, BetweenMails}, true};
      office.Storage.Write({add}, [=, this](WriteResult result) {
        if (result != WriteResult::Written) return;
        office.Storage.Read({ReadUserData, {account.UserId}}, [=, this](const Rows& data) {
          const auto language = std::ranges::find(data, Cell("Language"), [](const Row& row) { return row[0]; });
          office.Surroundings.SendMail(RecoveryMail(
              account, password, language == data.end() ? "English" : std::get<std::string>((*language)[1])));
        });
      });
    });
  });
}

bool Accounts::countAsGuess(const Caller& caller, const std::string& email) {
  const auto now = office.Surroundings.Now();
  if (!guesses.Try(caller.Address, email, now)) return false;
  guesses.WasWrong(caller.Address, email, now);
  return true;
}

bool Accounts::Serve() {
  const auto due = waiting.upper_bound(office.Surroundings.Now());
  std::vector<std::function<void()>> ready;
  for (auto next = waiting.begin(); next != due; ++next) ready.push_back(std::move(next->second));
  waiting.erase(waiting.begin(), due);
  for (const auto& go : ready) go();
  return !ready.empty();
}

void Accounts::admit(ConnectionId connection, const Row& account, const std::string& token, bool newlyCreated,
                     const Reply<SignedIn>& reply) {
  SignedIn answer;
  answer.Token = token;
  answer.NewlyCreated = newlyCreated;
  answer.Account = AccountOf(account);
  const auto id = answer.Account.UserId;
  const auto now = office.Surroundings.Now();
  const auto session = StoredToken(token);
  const auto filled = std::make_shared<SignedIn>(std::move(answer));
  office.Storage.Write({{ProlongSession, {session, now + SessionLife}}, {SetLastLogin, {id, now}}}, [](WriteResult) {});
  office.Storage.Read({ReadUserData, {id}}, [filled](const Rows& rows) {
    for (const auto& row : rows) filled->UserData[std::get<std::string>(row[0])] = std::get<std::string>(row[1]);
  });
  office.Storage.Read(FindPersonById(id), [=, this](const Rows& rows) {
    const auto people = PeopleOf(rows);
    if (!people.empty()) filled->Statistics = people[0].Statistics;
    if (auto* caller = office.Callers.Find(connection)) {
      if (!caller->UserId.empty() && caller->UserId != id) return reply.Refuse({1, "Somebody else is signed in", {}});
      office.Callers.SignIn(*caller, id, ShownName(filled->Account));
      caller->Session = session;
      office.Surroundings.Admit(connection);
      reply(*filled);
    }
  });
}

std::string Accounts::newToken() {
  return Hex(office.Surroundings.RandomBytes(32));
}

std::string Accounts::openSession(const Row& account) {
  const auto id = AccountOf(account).UserId;
  const auto now = office.Surroundings.Now();
  auto token = newToken();
  office.Storage.Write({{EndOldSessions, {id, now}}, {AddSession, {StoredToken(token), id, now + SessionLife}}},
                       [](WriteResult) {});
  return token;
}

}  // namespace game::online
