#include "game/online/records/Json.h"
#include "game/online/records/ServerConsts.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/friends/Friends.h"

// What the game server's layer asks of other users by name.

namespace game::online {

namespace {

using systems::FromJson;
using systems::ServerConsts;
using systems::ServerMethodsNames;
using systems::ToJson;

constexpr const char* FindBlock = "SELECT 1 FROM blocks WHERE account = $1 AND blocked = $2";

struct UserIdRequest {
  std::string userId;
};

}  // namespace

void Friends::addProcedures() {
  const auto tellFound = [this](const std::string& userId, const Reply<std::string>& reply) {
    office.Storage.Read(FindRelation(userId), [reply](const Rows& rows) {
      if (rows.empty()) return reply(std::string(ServerConsts::FindUserNotSuccessful));
      const auto found = RelationsOf(rows)[0];
      reply(ToJson(systems::UserFromServer{.userId = found.Account.UserId,
                                           .username = found.Account.Username,
                                           .displayName = found.Account.DisplayName,
                                           .online = found.IsOnline,
                                           .createTime = found.Account.Created / 1'000,
                                           .updateTime = found.Account.LastLogin / 1'000}));
    });
  };
  office.Procedures[std::string(ServerMethodsNames::GetUserByNameOrEmailMethodName)] =
      [=, this](Caller&, const std::string& payload, const Reply<std::string>& reply) {
        auto wanted =
            FromJson<std::map<std::string, std::string>>(payload).value_or(std::map<std::string, std::string>());
        const auto email = wanted[std::string(ServerConsts::UserEmail)];
        const auto name = wanted[std::string(ServerConsts::UserDisplayname)];
        const auto tryNext = [=, this](const PersonKeys& keys, std::function<void()> next) {
          find(keys, Reply<Account>([=](const Account* account, const Error&) {
                 account ? tellFound(account->UserId, reply) : next();
               }));
        };
        const auto tellNobody = [reply] { reply(std::string(ServerConsts::FindUserNotSuccessful)); };
        if (!email.empty()) return tryNext({.Email = email}, tellNobody);
        tryNext({.DisplayName = name}, [=] { tryNext({.Username = name}, tellNobody); });
      };
  office.Procedures[std::string(ServerMethodsNames::CheckIfUserIsBlockingLocalUserMethodName)] =
      [this](Caller& caller, const std::string& payload, const Reply<std::string>& reply) {
        const auto other = FromJson<UserIdRequest>(payload);
        if (!other) return reply.Refuse(1, "Who?");
        office.Storage.Read({FindBlock, {other->userId, caller.UserId}},
                            [reply](const Rows& rows) { reply(ToJson(!rows.empty())); });
      };

  office.Collections[std::string(ServerConsts::GlobalUserLastOnlineCollectionStorageName)] =
      [this](Caller&, const ListObjects& request, const Reply<std::vector<StoredObject>>& reply) {
        if (request.UserId != ServerConsts::GlobalDataUserID || request.Limit < 1) return reply({});
        office.Storage.Read(FindLastSeen(), [reply, owner = request.UserId](const Rows& rows) {
          systems::LastOnlineList list;
          for (const auto& person : PeopleOf(rows)) {
            list.lastOnlineList.push_back({person.Account.UserId, person.Account.LastLogin});
          }
          reply({{std::string(ServerConsts::GlobalUserLastOnlineCollectionStorageName), owner, ToJson(list)}});
        });
      };
}

}  // namespace game::online
