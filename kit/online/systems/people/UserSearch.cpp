#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/systems/people/UserRecord.h"
#include "kit/online/systems/people/UsersSystem_core.h"

namespace game::online::systems {

bool UsersSystem_core::isFriend(const std::string& userId) const {
  return std::ranges::find(cachedFriendsList, userId, &MultiplayerUserInfo_core::UserID) != cachedFriendsList.end();
}

bool UsersSystem_core::RequestInfoAboutUsersOfId(const std::vector<std::string>& usersId,
                                                 OnUsersListReceived received) {
  getInfoAboutUsers(usersId, std::move(received));
  return true;
}

Task<> UsersSystem_core::getInfoAboutUsers(std::vector<std::string> ids, OnUsersListReceived received) {
  Users users;
  std::vector<std::string> unknown;
  for (const auto& id : ids) {
    const auto known = cachedUserInfosDict.find(id);
    if (known == cachedUserInfosDict.end()) {
      unknown.push_back(id);
    } else {
      users.push_back(known->second);
    }
  }
  if (!unknown.empty() && sessionProvider->Session()) {
    try {
      const auto found = co_await client.GetUsers(unknown);
      for (const auto& user : found) {
        const auto [added, isNew] = cachedUserInfosDict.emplace(user.Id, UserInfoOf(user));
        if (isNew) users.push_back(added->second);
      }
    } catch (const ServerError& error) {
      DebugLogger_core::LogError(fmt::format("Users cannot be loaded: {}", error.what()));
    }
  }
  for (auto& user : users) user.IsFriendOfLocalPlayer = isFriend(user.UserID);
  if (!users.empty() && received) received(users);
}

bool UsersSystem_core::RequestInfoAboutUserOfNameOrEmail(
    const std::map<std::string, std::string>& parameterForUserSearch) {
  if (parameterForUserSearch.empty() || !isConnected()) return false;
  GetInfoAboutUserOfNameOrEmail(ToJson(parameterForUserSearch));
  return true;
}

Task<> UsersSystem_core::GetInfoAboutUserOfNameOrEmail(std::string parameters) {
  std::optional<UserFromServer> user;
  try {
    const auto answer =
        co_await socket.Rpc(std::string(ServerMethodsNames::GetUserByNameOrEmailMethodName), parameters);
    if (!answer.empty() && answer != ServerConsts::FindUserNotSuccessful) user = FromJson<UserFromServer>(answer);
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(error.what());
    OnFindUserByNameOrEmailFailed(error.what());
    co_return;
  }
  if (!user || user->userId == ServerConsts::GlobalDataUserID) {
    OnFindUserByNameOrEmailFailed("");
    co_return;
  }
  const ApiUser found{user->userId, user->username, user->displayName, user->online, user->updateTime * 1'000};
  const Users record = {UserInfoOf(found, isFriend(found.Id))};
  cachedUserInfosDict.emplace(found.Id, record[0]);
  auto checked = co_await ReplaceProfanity(*profanitySystem, ProfanityCheckMode_core::AllFilters, record);
  checked.Elements[0].ProfanityChecked = true;
  OnOnlineUserFoundByNameOrEmail(checked.Elements[0]);
}

Task<> UsersSystem_core::UpdateLocalUserCachedData() {
  const auto* session = sessionProvider->Session();
  if (!session || session->UserId.empty()) co_return;
  const std::vector<std::string> own = {session->UserId};
  try {
    const auto found = co_await client.GetUsers(own);
    if (found.empty()) co_return;
    for (auto* table : {&cachedLastOnlineUsersDict, &cachedUserInfosDict}) {
      if (const auto known = table->find(own[0]); known != table->end()) known->second = UserInfoOf(found[0]);
    }
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format(
        "Something went wrong when trying to update local user cached data. Exception message: {}", error.what()));
  }
}

std::string UsersSystem_core::GetNameOfUser(const std::string& userId) const {
  for (const auto* table : {&cachedLastOnlineUsersDict, &cachedUserInfosDict, &cachedTrackedUsersForOnlineStatusDict}) {
    if (const auto known = table->find(userId); known != table->end()) return known->second.DisplayName;
  }
  const auto known = std::ranges::find(cachedFriendsList, userId, &MultiplayerUserInfo_core::UserID);
  return known == cachedFriendsList.end() ? "" : known->DisplayName;
}

}  // namespace game::online::systems
