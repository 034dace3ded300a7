#include "game/online/server/accounts/Accounts.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

#include "engine/connection/Network.h"
#include "game/foundation/StringValider.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Mails.h"
#include "game/online/server/accounts/Names.h"
#include "game/online/server/accounts/SessionTable.h"

namespace game::online {

namespace {

constexpr const char* AddAccount =
    "INSERT INTO accounts (id, username, email, display_name, password, created, last_login) "
    "VALUES ($1, nullif($2, ''), nullif($3, ''), nullif($4, ''), $5, $6, $6) ON CONFLICT DO NOTHING";
constexpr const char* ReadUserDataOfSession =
    "SELECT name, value FROM user_data WHERE account = (SELECT account FROM sessions WHERE token = $1)";

/// Finds a row if the session's user is a developer. Developers copy rooms between servers, so their messages may be
/// long.
constexpr const char* IsDeveloper =
    "SELECT 1 FROM developers WHERE account = (SELECT account FROM sessions WHERE token = $1)";

std::string hex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<uint8_t>(byte));
  return text;
}

/// Makes a password without characters that look alike.
std::string newPassword(std::string_view bytes) {
  constexpr std::string_view Signs = "abcdefghijkmnpqrstuvwxyz23456789";
  std::string password;
  for (const char byte : bytes) password += Signs[static_cast<uint8_t>(byte) % Signs.size()];
  return password;
}

/// Returns a use of the limit for searches by the client's network. A sign-up counts as a search, because both tell
/// whether an e-mail address has an account. `address` is the client's IP address.
Limits::Use searchFrom(const std::string& address) {
  return {limits::SearchesOfNetwork, engine::NetworkOf(address)};
}

std::string subjectOf(const std::string& userId) {
  return "account/" + userId;
}

}  // namespace

std::string NewId(std::string_view randomBytes) {
  auto text = hex(randomBytes);
  for (const size_t place : {8, 13, 18, 23}) text.insert(place, "-");
  return text;
}

Accounts::Accounts(Office office, SignOutCaller signOut) : office(office), signOut(std::move(signOut)) {}

void Accounts::Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply) {
  if (auto wrong = WhatIsWrong(request)) return reply.Refuse(std::move(*wrong));
  const auto search = searchFrom(caller.Address);
  if (!office.Limits.Take({{limits::SignUps, search.Who}, search})) return reply.Refuse(TooManyTries());
  const auto id = NewId(office.Surroundings.RandomBytes(16));
  const auto email = Lower(request.Email);
  const auto shown = request.DisplayName.empty() ? request.Username : request.DisplayName;
  const auto tellTaken = [=, this] {
    office.Storage.Read(FindTaken(request.Username, shown, email), [=, this](const Rows& rows) {
      const auto taken = TakenOf(rows).value_or(AccountKey::DisplayName);
      if (taken != AccountKey::Email) office.Limits.GiveBack({search});
      reply.Refuse(AlreadyTaken(taken));
    });
  };
  const SignInAttempt attempt{.Connection = caller.Connection, .Reply = reply, .Refuse = tellTaken, .IsNew = true};
  office.Passwords.Hash(caller.Address, request.Password, [=, this](const std::string& hash) {
    const auto now = office.Surroundings.Now();
    std::vector<Statement> add = {{AddAccount, {id, request.Username, email, shown, hash, now}, true}};
    std::ranges::move(TakeNames(id, {request.Username, shown}), std::back_inserter(add));
    add.push_back(TakeMailbox(id, email));
    std::ranges::move(RememberDevice(id, request.Device, now), std::back_inserter(add));
    open(attempt, id, hash, std::move(add));
  });
}

void Accounts::Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply) {
  // An unknown name gets the same answer as a wrong password, and takes as long.
  const auto refuse = [reply] { reply.Refuse(AccountError::InvalidPassword, "Invalid username or password"); };
  if (!CanSignIn(request)) return refuse();
  const auto& name = request.UsernameOrEmail;
  const bool byEmail = StringValider::IsValidEmailAdress(name);
  const auto find = FindAccount(byEmail ? AccountKey::Email : AccountKey::Username, name);
  // Tries are counted for the name or address that was typed, in one form for all ways to write it. If they were
  // counted for the account, they would tell which address belongs to a username.
  const auto typed = byEmail ? MailboxKey(name) : NameKey(name);
  office.Storage.Read(find, [=, this, connection = caller.Connection, address = caller.Address](const Rows& found) {
    const auto id = found.empty() ? std::string() : AccountOf(found[0]).UserId;
    const auto own = found.empty() ? std::string() : PasswordOf(found[0]);
    const auto now = office.Surroundings.Now();
    office.Storage.Read(FindOtherWaysIn(id, request.Device, now), [=, this](const Rows& rows) {
      const auto [mailed, isDeviceKnown] = OtherWaysInOf(rows);
      // The second hash is empty if no password was mailed, and is checked all the same. Otherwise, the time of the
      // answer would tell whether a mail was sent, and so whether an address has an account.
      const std::vector<std::string> hashes = {own, mailed};
      const auto refuseWrong = [=, this] {
        warn(connection, fmt::format("gave a wrong password for {}", id.empty() ? "nobody" : "account " + id));
        refuse();
      };
      const auto refuseFurther = [=, this] {
        warn(connection, "has tried too many passwords and is refused for a while");
        reply.Refuse(TooManyTries());
      };
      // Signs the user in if the password fits one of the hashes. Returns false, without a check, after too many tries.
      const auto check = [=, this](const Guess& guess, const std::vector<std::string>& valid, const auto& onWrong) {
        return office.Passwords.Check(guess, request.Password, valid, [=, this](const std::string& hash) {
          if (hash.empty()) return onWrong();
          const bool isMailed = hash != own;
          auto write = isMailed ? UseRecovery(id, hash) : std::vector<Statement>();
          std::ranges::move(RememberDevice(id, request.Device, now), std::back_inserter(write));
          open({.Connection = connection, .Reply = reply, .Refuse = refuse, .IsAlone = isMailed}, id, hash,
               std::move(write));
        });
      };
      if (check({address, typed, isDeviceKnown ? request.Device : ""}, hashes, refuseWrong)) return;
      // A second check accepts only the password that was sent by mail, so that the owner can sign in however many
      // wrong guesses others make.
      if (check({.Address = address, .Account = typed, .IsForMailed = true}, {mailed}, refuseFurther)) return;
      refuseFurther();
    });
  });
}

void Accounts::warn(ConnectionId connection, const std::string& what) {
  if (const auto* caller = office.Callers.Find(connection)) office.Callers.Warn(*caller, what);
}

void Accounts::Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply) {
  const auto refuse = [reply] { reply.Refuse(AccountError::NotSignedIn, "The session has ended"); };
  admit({caller.Connection, reply, refuse}, request.Token,
        GoOnWithSession(StoredToken(request.Token), office.Surroundings.Now()));
}

void Accounts::Answer(Caller& caller, const SignOut&, Reply<Nothing> reply) {
  std::vector<Statement> end = {EndSession(caller.Session)};
  std::ranges::move(office.Peers.Announce(subjectOf(caller.UserId)), std::back_inserter(end));
  office.Storage.Write(std::move(end), [=, this, userId = caller.UserId](WriteResult result) {
    if (result != WriteResult::Written) return reply.Refuse(Unavailable());
    DismissEnded(userId);
    reply();
  });
}

void Accounts::Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply) {
  if (request.Service != Service::Rooms && request.Service != Service::Chat) return reply.Refuse(1, "No such service");
  reply(caller.Tokens[request.Service] = newToken());
}

void Accounts::Answer(Caller& caller, const RecoverPassword& request, Reply<Nothing> reply) {
  if (!office.Surroundings.SendsMail()) {
    return reply.Refuse(AccountError::NoMail, "This server sends no mail. Whoever runs it can set a new password.");
  }
  if (!office.Limits.Take(limits::LostPasswords, engine::NetworkOf(caller.Address)))
    return reply.Refuse(TooManyTries());
  const auto find = FindAccount(AccountKey::Email, request.Email);
  office.Storage.Read(find, [=, this, address = caller.Address](const Rows& rows) {
    const auto account = rows.empty() ? Account() : AccountOf(rows[0]);
    const auto password = newPassword(office.Surroundings.RandomBytes(12));
    // The password is hashed even if there is no such account, so that the time of the answer doesn't give that away.
    office.Passwords.Hash(address, password, [=, this](const std::string& hash) {
      const auto now = office.Surroundings.Now();
      const std::vector<Statement> write = {AddRecovery(account.UserId, hash, now),
                                            CountMail(account.Email, true, now)};
      office.Storage.Write(write, [=, this](WriteResult result) {
        if (result == WriteResult::Failed) return reply.Refuse(Unavailable());
        reply();
        if (result == WriteResult::Written) SendRecoveryMail(office, account, password);
      });
    });
  });
}

void Accounts::Answer(Caller& caller, const ChangePassword& request, Reply<SignedIn> reply) {
  const auto refuse = [reply] { reply.Refuse(AccountError::InvalidPassword, "Invalid password"); };
  if (!CanSignIn({{}, request.Current})) return refuse();
  const Guess guess{caller.Address, caller.UserId, caller.Session};
  const SignInAttempt attempt{.Connection = caller.Connection, .Reply = reply, .Refuse = refuse, .IsAlone = true};
  office.Storage.Read(FindAccount(AccountKey::Id, caller.UserId), [=, this](const Rows& rows) {
    if (rows.empty()) return reply.Refuse(AccountIsGone());
    if (auto wrong = WhatIsWrongWithPassword(request.Future, AccountOf(rows[0])))
      return reply.Refuse(std::move(*wrong));
    const auto old = PasswordOf(rows[0]);
    const bool isTaken = office.Passwords.Check(guess, request.Current, {old}, [=, this](const std::string& fitting) {
      if (fitting.empty()) return refuse();
      office.Passwords.Hash(guess.Address, request.Future, [=, this](const std::string& hash) {
        auto write = SetPassword(guess.Account, old, hash);
        std::ranges::move(RememberDevice(guess.Account, request.Device, office.Surroundings.Now()),
                          std::back_inserter(write));
        open(attempt, guess.Account, hash, std::move(write));
      });
    });
    if (!isTaken) reply.Refuse(TooManyTries());
  });
}

void Accounts::Answer(Caller&, const GetServerFacts&, Reply<ServerFacts> reply) {
  auto& own = office.Surroundings;
  reply({own.PrivacyPolicy(), own.SendsMail(), own.OffensiveWords()});
}

void Accounts::open(const SignInAttempt& attempt, const std::string& userId, const std::string& hash,
                    std::vector<Statement> write) {
  const auto token = newToken();
  std::ranges::move(OpenSession(StoredToken(token), userId, hash, office.Surroundings.Now()),
                    std::back_inserter(write));
  if (attempt.IsAlone) std::ranges::move(office.Peers.Announce(subjectOf(userId)), std::back_inserter(write));
  admit(attempt, token, std::move(write));
}

void Accounts::admit(const SignInAttempt& attempt, const std::string& token, std::vector<Statement> write) {
  const auto session = StoredToken(token);
  const auto result = std::make_shared<WriteResult>();
  const auto answer = std::make_shared<SignedIn>();
  answer->Token = token;
  answer->NewlyCreated = attempt.IsNew;
  if (const auto* caller = office.Callers.Find(attempt.Connection)) {
    write.push_back(SetNetwork(session, caller->Address));
  }
  office.Storage.Write(std::move(write), [result](WriteResult written) { *result = written; });
  office.Storage.Read({ReadUserDataOfSession, {session}}, [answer](const Rows& rows) {
    for (const auto& row : rows) answer->UserData[std::get<std::string>(row[0])] = std::get<std::string>(row[1]);
  });
  const auto isDeveloper = std::make_shared<bool>();
  office.Storage.Read({IsDeveloper, {session}}, [isDeveloper](const Rows& rows) { *isDeveloper = !rows.empty(); });
  // The database does these jobs in order, so the results of the reads above are there when this handler runs. If the
  // session ends after this read, DismissEnded finds the connection signed in and closes it.
  office.Storage.Read(FindPersonBySession(session), [=, this](const Rows& rows) {
    if (*result == WriteResult::Failed) return attempt.Reply.Refuse(Unavailable());
    if (*result == WriteResult::Refused || rows.empty()) return attempt.Refuse();
    answer->Account = AccountOf(rows[0]);
    answer->Statistics = PeopleOf(rows)[0].Statistics;
    const auto& id = answer->Account.UserId;
    if (attempt.IsAlone) DismissEnded(id);
    auto* caller = office.Callers.Find(attempt.Connection);
    if (!caller) return;
    if (!caller->UserId.empty() && caller->UserId != id) {
      return attempt.Reply.Refuse({1, "Somebody else is signed in", {}});
    }
    if (attempt.IsNew) office.Limits.GiveBack({searchFrom(caller->Address)});
    office.Callers.SignIn(*caller, id, ShownName(answer->Account));
    caller->Session = session;
    office.Surroundings.Admit(attempt.Connection, *isDeveloper);
    attempt.Reply(*answer);
  });
}

void Accounts::DismissEnded(const std::string& userId) {
  office.Storage.Read(FindSessionsOf(userId), [=, this](const Rows& rows) {
    for (const auto* caller : office.Callers.OfUser(userId)) {
      if (std::ranges::find(rows, Row{caller->Session}) == rows.end()) signOut(*caller);
    }
  });
}

void Accounts::Hear(const News& news) {
  if (const auto userId = NameIn(news.Subject, "account")) DismissEnded(*userId);
}

std::string Accounts::newToken() {
  return hex(office.Surroundings.RandomBytes(32));
}

}  // namespace game::online
