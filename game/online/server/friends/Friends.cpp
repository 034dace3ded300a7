#include "game/online/server/friends/Friends.h"

#include <fmt/chrono.h>

#include <algorithm>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/accounts/Names.h"
#include "game/online/server/friends/ReportTable.h"

namespace game::online {

namespace {

/// Not for whoever is blocked there, and not without end.
constexpr const char* Add =
    "INSERT INTO friends (account, friend, since) SELECT $1, $2, $3 "
    "WHERE NOT EXISTS (SELECT 1 FROM blocks WHERE account = $2 AND blocked = $1) "
    "AND (SELECT count(*) FROM friends WHERE account = $1) < 500 ON CONFLICT DO NOTHING";
constexpr const char* Remove = "DELETE FROM friends WHERE account = $1 AND friend = $2";
constexpr const char* Block =
    "INSERT INTO blocks (account, blocked, since) SELECT $1, id, $3 FROM accounts WHERE id = $2 AND id <> $1 "
    "ON CONFLICT DO NOTHING";
constexpr const char* FindBlocked = "SELECT blocked FROM blocks WHERE account = $1 LIMIT 1000";
constexpr const char* Unblock = "DELETE FROM blocks WHERE account = $1 AND blocked = $2";
constexpr const char* SetLastLogin = "UPDATE accounts SET last_login = $2 WHERE id = $1";

/// Users are many, and have one statement.
constexpr const char* FindElsewhere =
    "SELECT account, subject FROM presences WHERE account = ANY (string_to_array($1, ' ')) AND server <> $2";

constexpr size_t LongestReport = 4000;
constexpr size_t MostWatched = 1000;

/// By which the first key that is given finds the account; the others are compared.
constexpr std::tuple<AccountKey, std::string PersonKeys::*, std::string Account::*> Keys[] = {
    {AccountKey::Id, &PersonKeys::UserId, &Account::UserId},
    {AccountKey::Username, &PersonKeys::Username, &Account::Username},
    {AccountKey::Email, &PersonKeys::Email, &Account::Email},
    {AccountKey::DisplayName, &PersonKeys::DisplayName, &Account::DisplayName},
};

/// In whatever rooms he may be: he is at these servers.
std::string ServerSubject(int64_t server) {
  return "server/" + std::to_string(server);
}

std::string DateText(int64_t milliseconds) {
  return fmt::format("{:%Y-%m-%dT%H:%M:%SZ}", fmt::gmtime(static_cast<std::time_t>(milliseconds / 1000)));
}

/// As lists of users are written in answers to calls by name.
Dictionary ListEntry(const Person& person) {
  const auto& account = person.Account;
  Array statistics;
  for (const auto& statistic : person.Statistics) {
    statistics.push_back(
        Dictionary{{"StatisticName", statistic.Name}, {"Value", statistic.Value}, {"Version", statistic.Version}});
  }
  const Dictionary title = {{"DisplayName", account.DisplayName},
                            {"Created", DateText(account.Created)},
                            {"LastLogin", DateText(account.LastLogin)}};
  const Dictionary info = {{"PlayFabId", account.UserId}, {"Username", account.Username}, {"TitleInfo", title}};
  const Dictionary payload = {{"AccountInfo", info}, {"PlayerStatistics", statistics}};
  return {{std::string(MultiplayerConsts_core::TimeOriginKey), account.LastLogin},
          {std::string(MultiplayerConsts_core::UserDataKey), Dictionary{{"InfoResultPayload", payload}}}};
}

}  // namespace

Friends::Friends(Office office) : office(office) {
  addWebCalls();
}

void Friends::Answer(Caller& caller, const GetFriends&, Reply<std::vector<Person>> reply) {
  office.Storage.Read(FindFriendsOf(caller.UserId), [reply](const Rows& rows) { reply(PeopleOf(rows)); });
}

void Friends::Answer(Caller& caller, const AddFriend& request, Reply<bool> reply) {
  find(request.Who, Reply<Account>([=, this, id = caller.UserId](const Account* found, const Error& error) {
         if (!found) return reply.Refuse(error);
         if (found->UserId == id) return reply(false);
         const std::vector<Statement> add = {{Add, {id, found->UserId, office.Surroundings.Now()}, true},
                                             {Unblock, {id, found->UserId}}};
         office.Storage.Write(add, [reply](WriteResult result) {
           result == WriteResult::Failed ? reply.Refuse(Unavailable()) : reply(result == WriteResult::Written);
         });
       }));
}

void Friends::Answer(Caller& caller, const RemoveFriend& request, Reply<Nothing> reply) {
  office.Storage.Write(
      {{Remove, {caller.UserId, request.UserId}}, {Unblock, {caller.UserId, request.UserId}}},
      [reply](WriteResult result) { result == WriteResult::Failed ? reply.Refuse(Unavailable()) : reply(); });
}

void Friends::Answer(Caller& caller, const BlockPerson& request, Reply<Nothing> reply) {
  const std::vector<Statement> block = {{Block, {caller.UserId, request.UserId, office.Surroundings.Now()}},
                                        {Remove, {caller.UserId, request.UserId}},
                                        {Remove, {request.UserId, caller.UserId}}};
  office.Storage.Write(
      block, [reply](WriteResult result) { result == WriteResult::Failed ? reply.Refuse(Unavailable()) : reply(); });
}

void Friends::Answer(Caller& caller, const GetBlocked&, Reply<std::vector<std::string>> reply) {
  office.Storage.Read({FindBlocked, {caller.UserId}}, [reply](const Rows& rows) {
    std::vector<std::string> people;
    for (const auto& row : rows) people.push_back(std::get<std::string>(row[0]));
    reply(people);
  });
}

void Friends::Answer(Caller& caller, const ReportPerson& request, Reply<Nothing> reply) {
  if (request.Message.size() > LongestReport) return reply.Refuse(1, "Too long");
  const auto now = office.Surroundings.Now();
  office.Storage.Write({AddReport(caller.UserId, request, now)}, [reply](WriteResult result) {
    result == WriteResult::Written ? reply() : reply.Refuse(1, "This report was not taken");
  });
}

void Friends::Answer(Caller&, const FindPerson& request, Reply<Account> reply) {
  find(request.Who, reply);
}

void Friends::Answer(Caller&, const GetPerson& request, Reply<Person> reply) {
  office.Storage.Read(FindPersonById(request.UserId), [=](const Rows& rows) {
    if (rows.empty()) return reply.Refuse(AccountError::AccountNotFound, "User not found");
    auto person = PeopleOf(rows)[0];
    std::erase_if(person.Statistics, [&](const Statistic& statistic) {
      return std::ranges::find(request.Statistics, statistic.Name) == request.Statistics.end();
    });
    reply(person);
  });
}

void Friends::Answer(Caller& caller, const GetFriendStatus& request, Reply<std::vector<FriendStatus>> reply) {
  if (request.UserIds.size() > MostWatched) return reply.Refuse(1, "Too many people");
  Disconnected(caller);
  for (const auto& user : request.UserIds) watchers[user].insert(caller.Connection);
  watched[caller.Connection] = request.UserIds;
  findStatus(request.UserIds, reply);
}

void Friends::findStatus(const std::vector<std::string>& users,
                         std::function<void(const std::vector<FriendStatus>&)> handler) const {
  std::vector<FriendStatus> people;
  for (const auto& user : users) {
    auto& status = people.emplace_back(FriendStatus{.UserId = user, .Room = {}});
    for (const auto* caller : office.Callers.OfUser(user)) {
      status.IsOnline = true;
      if (!caller->Room.empty()) status.Room = caller->Room;
    }
  }
  if (!office.Storage.IsShared()) return handler(people);
  const Statement find = {FindElsewhere, {fmt::format("{}", fmt::join(users, " ")), office.Peers.Id()}};
  office.Storage.Read(find, [people = std::move(people), handler = std::move(handler)](const Rows& rows) mutable {
    std::multimap<std::string, std::string> elsewhere;
    for (const auto& row : rows) elsewhere.emplace(std::get<std::string>(row[0]), std::get<std::string>(row[1]));
    for (auto& status : people) {
      const auto [first, last] = elsewhere.equal_range(status.UserId);
      for (const auto& [user, subject] : std::ranges::subrange(first, last)) {
        status.IsOnline |= NameIn(subject, "server").has_value();
        if (const auto room = NameIn(subject, "room")) status.Room = *room;
      }
    }
    handler(people);
  });
}

void Friends::Disconnected(const Caller& caller) {
  const auto list = watched.extract(caller.Connection);
  if (!list) return;
  for (const auto& user : list.mapped()) {
    const auto found = watchers.find(user);
    if (found == watchers.end()) continue;
    found->second.erase(caller.Connection);
    if (found->second.empty()) watchers.erase(found);
  }
}

bool Friends::Serve() {
  const auto changed = office.Callers.TakeChangedUsers();
  for (const auto& user : changed) {
    const Presence who = {.Server = office.Peers.Id(), .UserId = user};
    const auto subject = ServerSubject(who.Server);
    auto write = office.Peers.Announce("user/" + user);
    write.push_back(office.Callers.OfUser(user).empty() ? Peers::Depart(subject, who) : Peers::Arrive(subject, who));
    office.Storage.Write(std::move(write), [](WriteResult) {});
    tellWatchers(user);
  }
  return !changed.empty();
}

void Friends::Leave(const std::string& subject, const Presence& who) {
  if (!NameIn(subject, "server")) return;
  office.Storage.Write({Peers::Depart(subject, who)}, [](WriteResult) {});
  tellWatchers(who.UserId);
}

void Friends::Hear(const News& news) {
  if (const auto user = NameIn(news.Subject, "user")) tellWatchers(*user);
}

void Friends::tellWatchers(const std::string& userId) {
  if (!watchers.contains(userId)) return;
  findStatus({userId}, [=, this](const std::vector<FriendStatus>& people) {
    const auto found = watchers.find(userId);
    if (found == watchers.end()) return;
    office.Callers.Send({found->second.begin(), found->second.end()}, people[0]);
  });
}

void Friends::find(const PersonKeys& keys, const Reply<Account>& reply) {
  const auto* first =
      std::ranges::find_if(Keys, [&keys](const auto& key) { return !(keys.*std::get<1>(key)).empty(); });
  if (first == std::end(Keys)) return reply.Refuse(AccountError::InvalidParameters, "Invalid input parameters.");
  office.Storage.Read(FindAccount(std::get<0>(*first), keys.*std::get<1>(*first)), [=](const Rows& rows) {
    auto account = rows.empty() ? Account() : AccountOf(rows[0]);
    const bool fits = std::ranges::all_of(Keys, [&](const auto& key) {
      const auto& wanted = keys.*std::get<1>(key);
      return wanted.empty() || NameKey(wanted) == NameKey(account.*std::get<2>(key));
    });
    if (!fits) return reply.Refuse(AccountError::AccountNotFound, "User not found");
    account.Email.clear();
    reply(account);
  });
}

void Friends::addWebCalls() {
  office.WebCalls["SaveUserToLastUsers"] = [this](Caller& caller, const Dictionary&, Reply<Dictionary> reply) {
    office.Storage.Write({{SetLastLogin, {caller.UserId, office.Surroundings.Now()}}},
                         [reply](WriteResult) { reply(); });
  };
  office.WebCalls["GetLastUsers"] = [this](Caller&, const Dictionary&, Reply<Dictionary> reply) {
    office.Storage.Read(FindLastSeen(), [reply](const Rows& rows) {
      Dictionary answer;
      for (const auto& person : PeopleOf(rows)) answer[person.Account.UserId] = ListEntry(person);
      reply(answer);
    });
  };
}

}  // namespace game::online
