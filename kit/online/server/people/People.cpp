#include "kit/online/server/people/People.h"

#include <algorithm>
#include <iterator>

#include "engine/connection/Network.h"
#include "game/online/server/accounts/AccountRules.h"
#include "game/online/server/accounts/AccountTable.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/people/RelationTable.h"

namespace game::online::systems {

namespace {

constexpr size_t MostAsked = 500;
constexpr int32_t MostRelations = 1000;
constexpr size_t LongestKey = 128;

struct UserIdRequest {
  std::string userId;
};

std::string textOf(const Relation& found) {
  return ToJson(UserFromServer{.userId = found.Account.UserId,
                               .username = found.Account.Username,
                               .displayName = found.Account.DisplayName,
                               .online = found.IsOnline,
                               .createTime = found.Account.Created / 1'000,
                               .updateTime = found.Account.LastLogin / 1'000});
}

}  // namespace

People::People(const MatchOffice& office) : office(office) {
  office.Procedures[std::string(ServerMethodsNames::GetUserByNameOrEmailMethodName)] =
      [this](Caller& caller, const std::string& payload, const Reply<std::string>& reply) {
        auto wanted =
            FromJson<std::map<std::string, std::string>>(payload).value_or(std::map<std::string, std::string>());
        const auto email = wanted[std::string(ServerConsts::UserEmail)];
        const auto name = wanted[std::string(ServerConsts::UserDisplayname)];
        const auto tellNobody = [reply] { reply(std::string(ServerConsts::FindUserNotSuccessful)); };
        if (std::max(email.size(), name.size()) > LongestKey) return tellNobody();
        const std::vector<Limits::Use> search = {{limits::SearchesByEmail, caller.UserId},
                                                 {limits::SearchesOfNetwork, engine::NetworkOf(caller.Address)}};
        if (!email.empty() && !this->office.Limits.Take(search)) return reply.Refuse(TooManyTries());
        if (!email.empty()) return answerWithUser(AccountKey::Email, email, reply, tellNobody);
        answerWithUser(AccountKey::DisplayName, name, reply,
                       [=, this] { answerWithUser(AccountKey::Username, name, reply, tellNobody); });
      };
  office.Procedures[std::string(ServerMethodsNames::CheckIfUserIsBlockingLocalUserMethodName)] =
      [office](Caller& caller, const std::string& payload, const Reply<std::string>& reply) {
        const auto other = FromJson<UserIdRequest>(payload);
        if (!other) return reply.Refuse(1, "Who?");
        office.Storage.Read(FindBlock(other->userId, caller.UserId),
                            [reply](const Rows& rows) { reply(ToJson(!rows.empty())); });
      };

  office.Collections[std::string(ServerConsts::GlobalUserLastOnlineCollectionStorageName)] =
      [office](Caller& caller, const ListObjects& request, const Reply<std::vector<StoredObject>>& reply) {
        if (request.UserId != ServerConsts::GlobalDataUserID || request.Limit < 1) return reply({});
        office.ReadMany(FindLastSeen(caller.UserId), [reply, owner = request.UserId](const Rows& rows) {
          LastOnlineList list;
          for (const auto& person : PeopleOf(rows)) {
            list.lastOnlineList.push_back({person.Account.UserId, person.Account.LastLogin});
          }
          reply({{std::string(ServerConsts::GlobalUserLastOnlineCollectionStorageName), owner, ToJson(list)}});
        });
      };
}

void People::Answer(Caller&, const GetPeople& request, Reply<std::vector<Relation>> reply) {
  if (request.UserIds.empty()) return reply({});
  if (request.UserIds.size() > MostAsked) return reply.Refuse(1, "Too many people");
  const auto found = std::make_shared<std::vector<Relation>>();
  for (size_t i = 0; i < request.UserIds.size(); ++i) {
    const bool isLast = i + 1 == request.UserIds.size();
    office.Storage.Read(FindRelation(request.UserIds[i]), [=](const Rows& rows) {
      std::ranges::move(RelationsOf(rows), std::back_inserter(*found));
      if (isLast) reply(*found);
    });
  }
}

void People::Answer(Caller& caller, const GetRelations& request, Reply<std::vector<Relation>> reply) {
  auto wanted = request;
  wanted.Limit = std::clamp(wanted.Limit, 0, MostRelations);
  office.Storage.Read(FindRelations(caller.UserId, wanted), [reply](const Rows& rows) { reply(RelationsOf(rows)); });
}

void People::answerWithUser(AccountKey key, const std::string& value, const Reply<std::string>& reply,
                            std::function<void()> otherwise) {
  office.Storage.Read(FindAccount(key, value), [=, this](const Rows& rows) {
    if (rows.empty()) return otherwise();
    office.Storage.Read(FindRelation(AccountOf(rows[0]).UserId), [=](const Rows& found) {
      if (found.empty()) {
        otherwise();
      } else {
        reply(textOf(RelationsOf(found)[0]));
      }
    });
  });
}

}  // namespace game::online::systems
