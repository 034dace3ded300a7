#include "game/online/server/accounts/Profiles.h"

#include <algorithm>
#include <iterator>

#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Names.h"

namespace game::online {

namespace {

constexpr const char* SetDisplayName =
    "UPDATE accounts SET display_name = nullif($2, '') WHERE id = $1 AND NOT EXISTS "
    "(SELECT 1 FROM accounts AS others WHERE others.id <> $1 AND others.display_name = $2)";
constexpr const char* SetUsername =
    "UPDATE accounts SET username = $2, email = $3, display_name = coalesce(display_name, $2) "
    "WHERE id = $1 AND username IS NULL AND password = $4 AND NOT EXISTS "
    "(SELECT 1 FROM accounts AS others WHERE others.id <> $1 AND (others.username = $2 OR others.email = $3))";

constexpr const char* ReadUserData = "SELECT name, value FROM user_data WHERE account = $1";
/// So many keys at most: nobody fills the disk.
constexpr const char* SetUserData =
    "INSERT INTO user_data (account, name, value) SELECT $1, $2, $3 "
    "WHERE (SELECT count(*) FROM user_data WHERE account = $1 AND name <> $2) < 50 "
    "ON CONFLICT (account, name) DO UPDATE SET value = excluded.value";
constexpr size_t LongestKey = 64;
constexpr size_t LongestValue = 1024;

}  // namespace

void Profiles::Answer(Caller& caller, const GetOwnAccount&, Reply<Account> reply) {
  office.Storage.Read(FindAccount(AccountKey::Id, caller.UserId), [reply](const Rows& rows) {
    rows.empty() ? reply.Refuse(AccountIsGone()) : reply(AccountOf(rows[0]));
  });
}

void Profiles::Answer(Caller& caller, const GetStatistics&, Reply<std::vector<Statistic>> reply) {
  office.Storage.Read(FindPersonById(caller.UserId), [reply](const Rows& rows) {
    rows.empty() ? reply.Refuse(AccountIsGone()) : reply(PeopleOf(rows)[0].Statistics);
  });
}

void Profiles::Answer(Caller& caller, const ChangeDisplayName& request, Reply<std::string> reply) {
  if (auto wrong = WhatIsWrongWithDisplayName(request.DisplayName)) return reply.Refuse(std::move(*wrong));
  const auto id = caller.UserId;
  update(
      {SetDisplayName, {id, request.DisplayName}, true}, TakeName(id, AccountKey::DisplayName, request.DisplayName),
      FindTaken(id, {}, {}, request.DisplayName),
      [=, this] {
        office.Storage.Read(FindAccount(AccountKey::Id, id), [=, this](const Rows& rows) {
          if (rows.empty()) return reply.Refuse(AccountIsGone());
          const auto account = AccountOf(rows[0]);
          for (auto* own : office.Callers.OfUser(id)) own->DisplayName = ShownName(account);
          reply(account.DisplayName);
        });
      },
      [reply](Error error) { reply.Refuse(std::move(error)); });
}

void Profiles::Answer(Caller& caller, const AddUsernameAndPassword& request, Reply<std::string> reply) {
  if (auto wrong = WhatIsWrong({request.Username, request.Email, request.Password, {}})) {
    return reply.Refuse(std::move(*wrong));
  }
  const Guess guess{caller.Address, caller.UserId, caller.Session};
  office.Storage.Read(FindAccount(AccountKey::Id, caller.UserId), [=, this](const Rows& rows) {
    if (rows.empty()) return reply.Refuse(AccountIsGone());
    const auto account = AccountOf(rows[0]);
    if (!account.Username.empty()) return reply.Refuse(AccountError::InvalidParameters, "Invalid input parameters.");
    const auto hash = PasswordOf(rows[0]);
    const bool isTaken = office.Passwords.Check(guess, request.Password, {hash}, [=, this](int fitting) {
      if (fitting == -1) return reply.Refuse(AccountError::InvalidPassword, "Invalid password");
      const auto shown = account.DisplayName.empty() ? request.Username : account.DisplayName;
      const auto email = Lower(request.Email);
      auto names = TakeName(account.UserId, AccountKey::Username, request.Username);
      std::ranges::move(TakeName(account.UserId, AccountKey::DisplayName, shown), std::back_inserter(names));
      update(
          {SetUsername, {account.UserId, request.Username, email, hash}, true}, std::move(names),
          FindTaken(account.UserId, request.Username, email, shown), [=] { reply(request.Username); },
          [reply](Error error) { reply.Refuse(std::move(error)); });
    });
    if (!isTaken) reply.Refuse(TooManyTries());
  });
}

void Profiles::Answer(Caller& caller, const GetUserData&, Reply<UserData> reply) {
  office.Storage.Read({ReadUserData, {caller.UserId}}, [reply](const Rows& rows) {
    UserData data;
    for (const auto& row : rows) data[std::get<std::string>(row[0])] = std::get<std::string>(row[1]);
    reply(data);
  });
}

void Profiles::Answer(Caller& caller, const UpdateUserData& request, Reply<Nothing> reply) {
  std::vector<Statement> write;
  for (const auto& [name, value] : request.Values) {
    if (name.size() > LongestKey || value.size() > LongestValue) {
      return reply.Refuse(AccountError::InvalidParameters, "Invalid input parameters.");
    }
    write.push_back({SetUserData, {caller.UserId, name, value}, true});
  }
  office.Storage.Write(std::move(write), [reply](WriteResult result) {
    result == WriteResult::Written ? reply() : reply.Refuse(Unavailable());
  });
}

void Profiles::Answer(Caller& caller, const CreateSharedGroup& request, Reply<Nothing> reply) {
  // What these groups are for has tables of its own here.
  const bool isOwn = request.Id.starts_with(caller.UserId);
  isOwn ? reply() : reply.Refuse(AccountError::InvalidParameters, "Invalid input parameters.");
}

void Profiles::Answer(Caller& caller, const ExecuteFunction& request, Reply<Dictionary> reply) {
  if (request.Name != "SetInitVersionNumber") return reply.Refuse(1, "No such function");
  const auto version = Read<std::string>(request.Parameters, "InitVersion");
  Answer(caller, UpdateUserData{{{"InitVersion", version}}},
         Reply<Nothing>([reply](const Nothing* done, const Error& error) { done ? reply() : reply.Refuse(error); }));
}

void Profiles::update(Statement change, std::vector<Statement> names, Statement taken,
                      const std::function<void()>& written, const std::function<void(Error)>& refused) {
  names.insert(names.begin(), std::move(change));
  office.Storage.Write(std::move(names), [=, this, taken = std::move(taken)](WriteResult result) {
    if (result == WriteResult::Written) return written();
    if (result == WriteResult::Failed) return refused(Unavailable());
    office.Storage.Read(taken, [refused](const Rows& rows) { refused(WhatIsTaken(rows)); });
  });
}

}  // namespace game::online
