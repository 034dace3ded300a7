#include "game/online/server/accounts/Accounts.h"

#include <fmt/format.h>
#include <openssl/sha.h>

#include <algorithm>
#include <iterator>

#include "engine/connection/Network.h"
#include "game/foundation/StringValider.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Mails.h"
#include "game/online/server/accounts/Names.h"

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
/// From where he has signed in.
constexpr const char* AddHome =
    "INSERT INTO homes (account, place, last) SELECT id, $2, $3 FROM accounts WHERE id = $1 "
    "ON CONFLICT (account, place) DO UPDATE SET last = excluded.last";
constexpr const char* ForgetHomes = "DELETE FROM homes WHERE account = $1 AND last < $2";
constexpr const char* FindHome = "SELECT 1 FROM homes WHERE account = $1 AND place = $2";
constexpr const char* ReadRecovery = "SELECT password FROM recoveries WHERE account = $1 AND sent > $2";

std::string Hex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<uint8_t>(byte));
  return text;
}

/// The database never knows the address itself.
std::string HomeOf(const std::string& userId, const std::string& address) {
  return StoredToken(userId + engine::NetworkOf(address));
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

Accounts::Accounts(Office office) : office(office) {
  office.Storage.Read(FindUnlistedNames(), [office](const Rows& unlisted) {
    if (!unlisted.empty()) office.Storage.Write(ListNames(unlisted), [](WriteResult) {});
  });
}

void Accounts::Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply) {
  if (auto wrong = WhatIsWrong(request)) return reply.Refuse(std::move(*wrong));
  if (!office.Passwords.Count({caller.Address, request.Email})) return reply.Refuse(TooManyTries());
  const auto now = office.Surroundings.Now();
  const auto id = NewId(office.Surroundings.RandomBytes(16));
  const auto email = Lower(request.Email);
  office.Passwords.Hash(
      caller.Address, request.Password, [=, this, connection = caller.Connection](const std::string& hash) {
        std::vector<Statement> add = {
            {AddAccount, {id, request.Username, email, request.DisplayName, hash, now}, true}};
        std::ranges::move(TakeName(id, AccountKey::Username, request.Username), std::back_inserter(add));
        std::ranges::move(TakeName(id, AccountKey::DisplayName, request.DisplayName), std::back_inserter(add));
        office.Storage.Write(std::move(add), [=, this](WriteResult result) {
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
  office.Storage.Read(find, [=, this, connection = caller.Connection, address = caller.Address](const Rows& found) {
    const auto account = found.empty() ? Row() : found[0];
    const auto id = found.empty() ? std::string() : AccountOf(account).UserId;
    const auto now = office.Surroundings.Now();
    // His own, and the one that a mail has brought him.
    const auto hashes = std::make_shared<std::vector<std::string>>();
    hashes->push_back(found.empty() ? "" : PasswordOf(account));
    office.Storage.Read({ReadRecovery, {id, now - RecoveryLife}}, [hashes](const Rows& sent) {
      if (!sent.empty()) hashes->push_back(std::get<std::string>(sent[0][0]));
    });
    office.Storage.Read({FindHome, {id, HomeOf(id, address)}}, [=, this](const Rows& homes) {
      const Guess guess{address, found.empty() ? request.UsernameOrEmail : id, !homes.empty()};
      const bool isTaken = office.Passwords.Check(guess, request.Password, *hashes, [=, this](int fitting) {
        // A wrong name takes as long as a wrong password, and gets the same answer.
        if (fitting == -1) {
          warn(connection, fmt::format("gave a wrong password for {}", id.empty() ? "nobody" : "account " + id));
          return reply.Refuse(AccountError::InvalidPassword, "Invalid username or password");
        }
        if (fitting == 0) return admit(connection, account, openSession(account), false, reply);
        office.Storage.Write(SetPassword(id, hashes->back()), [=, this](WriteResult result) {
          if (result != WriteResult::Written) return reply.Refuse(Unavailable());
          admit(connection, account, openSession(account), false, reply);
        });
      });
      if (isTaken) return;
      warn(connection, "has tried too many passwords and is refused for a while");
      reply.Refuse(TooManyTries());
    });
  });
}

void Accounts::warn(ConnectionId connection, const std::string& what) {
  if (const auto* caller = office.Callers.Find(connection)) office.Callers.Warn(*caller, what);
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
  if (!office.Passwords.Count({caller.Address, request.Email})) return reply.Refuse(TooManyTries());
  // Whether there is such an account isn't given away.
  reply();
  office.Storage.Read(
      FindAccount(AccountKey::Email, request.Email), [=, this, address = caller.Address](const Rows& found) {
        if (found.empty()) return;
        const auto account = AccountOf(found[0]);
        const auto password = NewPassword(office.Surroundings.RandomBytes(12));
        office.Passwords.Hash(address, password, [=, this](const std::string& hash) {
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

void Accounts::Answer(Caller& caller, const ChangePassword& request, Reply<SignedIn> reply) {
  if (auto wrong = WhatIsWrongWithPassword(request.Future)) return reply.Refuse(std::move(*wrong));
  const Guess guess{caller.Address, caller.UserId, true};
  office.Storage.Read(FindAccount(AccountKey::Id, caller.UserId), [=, this,
                                                                   connection = caller.Connection](const Rows& rows) {
    if (rows.empty()) return reply.Refuse(AccountIsGone());
    const auto& account = rows[0];
    const auto set = [=, this](const std::string& hash) {
      office.Storage.Write(SetPassword(guess.Account, hash), [=, this](WriteResult result) {
        if (result != WriteResult::Written) return reply.Refuse(Unavailable());
        admit(connection, account, openSession(account), false, reply);
      });
    };
    const bool isTaken = office.Passwords.Check(guess, request.Current, {PasswordOf(account)}, [=, this](int fitting) {
      if (fitting == -1) return reply.Refuse(AccountError::InvalidPassword, "Invalid password");
      office.Passwords.Hash(guess.Address, request.Future, set);
    });
    if (!isTaken) reply.Refuse(TooManyTries());
  });
}

void Accounts::Answer(Caller&, const GetServerFacts&, Reply<ServerFacts> reply) {
  reply({office.Surroundings.PrivacyPolicy(), office.Surroundings.SendsMail()});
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
      office.Storage.Write({{AddHome, {id, HomeOf(id, caller->Address), now}}, {ForgetHomes, {id, now - SessionLife}}},
                           [](WriteResult) {});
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
