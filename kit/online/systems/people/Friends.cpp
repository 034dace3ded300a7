#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/systems/people/UserRecord.h"
#include "kit/online/systems/people/UsersSystem_core.h"

namespace game::online::systems {

namespace {

constexpr int32_t friendsListRequestLimit = 99;
constexpr int32_t blockedUsersListRequestLimit = 500;

struct UserIdRequest {
  std::string userId;
};

enum class AddFriendStatus { AddFriendSuccess, AddFriendFailed, PlayerBlockedByThisUser };

}  // namespace

bool UsersSystem_core::RequestRefreshFriendList() {
  RefreshFriendList();
  return true;
}

Task<> UsersSystem_core::RefreshFriendList() {
  if (!sessionProvider->Session()) co_return;
  Users friends;
  try {
    const auto found = co_await client.ListFriends(std::nullopt, friendsListRequestLimit);
    for (const auto& relation : found) {
      const bool isWanted =
          relation.State == FriendState::MutualFriends || relation.State == FriendState::FriendInvitationSent;
      if (isWanted) friends.push_back(UserInfoOf(relation.User, true));
    }
    const auto checked = co_await ReplaceProfanity(*profanitySystem, ProfanityCheckMode_core::BaseFilterOnly, friends);
    friends = checked.Elements;
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("The list of friends cannot be loaded: {}", error.what()));
    co_return;
  }
  std::vector<std::string> removed;
  for (const auto& known : cachedFriendsList) removed.push_back(known.UserID);
  std::vector<std::string> ids;
  for (auto& user : friends) {
    user.ProfanityChecked = true;
    ids.push_back(user.UserID);
  }
  cachedFriendsList = friends;
  OnFriendsListReceived(friends);
  co_await follow(ids);
  co_await unfollow(removed);
}

bool UsersSystem_core::AddFriend(const std::string& userID) {
  if (userID.empty()) return false;
  ProceedAddFriend(userID);
  return true;
}

Task<> UsersSystem_core::ProceedAddFriend(std::string targetUserId) {
  auto status = AddFriendStatus::AddFriendSuccess;
  const UserIdRequest request{targetUserId};
  const auto payload = ToJson(request);
  const std::vector<std::string> target = {targetUserId};
  try {
    const auto answer =
        co_await client.Rpc(std::string(ServerMethodsNames::CheckIfUserIsBlockingLocalUserMethodName), payload);
    const auto isBlocked = FromJson<bool>(answer);
    if (!isBlocked) {
      DebugLogger_core::LogError(
          fmt::format("Something went wrong when trying to check if target of befriending has blocked local user. "
                      "Exception message: {}. Payload: {}",
                      "no truth value", answer));
    }
    if (isBlocked.value_or(true)) {
      status = AddFriendStatus::PlayerBlockedByThisUser;
    } else {
      co_await client.AddFriends(target);
    }
  } catch (const ServerError& error) {
    status = AddFriendStatus::AddFriendFailed;
    DebugLogger_core::LogError(fmt::format("A friend cannot be added: {}", error.what()));
  }
  const bool isAdded = status == AddFriendStatus::AddFriendSuccess;
  if (status == AddFriendStatus::PlayerBlockedByThisUser) OnCantAddFriendOfId(targetUserId);
  if (isAdded) {
    OnFriendAdded();
    co_await RefreshFriendList();
  }
  OnRelationChangeEnded(RelationChange_core::AddFriend, targetUserId, isAdded);
}

bool UsersSystem_core::DeleteFriend(const std::string& userID) {
  if (userID.empty()) return false;
  ProceedDeleteFriend(userID);
  return true;
}

Task<> UsersSystem_core::ProceedDeleteFriend(std::string targetUserId) {
  const std::vector<std::string> target = {targetUserId};
  bool isDeleted = true;
  try {
    co_await client.DeleteFriends(target);
  } catch (const ServerError& error) {
    isDeleted = false;
    DebugLogger_core::LogError(fmt::format("A friend cannot be removed: {}", error.what()));
  }
  if (isDeleted) {
    OnFriendDeleted();
    co_await RefreshFriendList();
  }
  OnRelationChangeEnded(RelationChange_core::DeleteFriend, targetUserId, isDeleted);
}

bool UsersSystem_core::IsUserBlocked(const std::string& userId) const {
  return std::ranges::any_of(cachedBlockedUsersList, [&](const ApiFriend& user) { return user.User.Id == userId; });
}

bool UsersSystem_core::canChangeBlock(const std::string& userId) const {
  const auto* session = sessionProvider->Session();
  return isConnected() && session && !userId.empty() && userId != session->UserId;
}

bool UsersSystem_core::BlockUser(const std::string& userId) {
  if (!canChangeBlock(userId) || IsUserBlocked(userId)) return false;
  changeBlock(userId, true);
  return true;
}

bool UsersSystem_core::UnblockUser(const std::string& userId) {
  if (!canChangeBlock(userId) || !IsUserBlocked(userId)) return false;
  changeBlock(userId, false);
  return true;
}

Task<> UsersSystem_core::changeBlock(std::string userId, bool isToBeBlocked) {
  const std::vector<std::string> target = {userId};
  bool isChanged = true;
  try {
    if (isToBeBlocked) {
      co_await client.BlockFriends(target);
    } else {
      co_await client.DeleteFriends(target);
    }
  } catch (const ServerError& error) {
    isChanged = false;
    DebugLogger_core::Log(fmt::format("Something went wrong when trying to {} player! Error: {}",
                                      isToBeBlocked ? "block" : "unblock", error.what()),
                          DebugLogType::OnlineLogic);
  }
  co_await ProceedUpdateBlockedUsersList();
  OnRelationChangeEnded(isToBeBlocked ? RelationChange_core::Block : RelationChange_core::Unblock, userId, isChanged);
}

void UsersSystem_core::UpdateBlockedUsersList() {
  if (blockedUsersRefreshLoopStatus == OnlineSystemLoopStatus::Idle) ProceedUpdateBlockedUsersList();
}

Task<> UsersSystem_core::ProceedUpdateBlockedUsersList() {
  if (!isConnected() || !sessionProvider->Session()) co_return;
  blockedUsersRefreshLoopStatus = OnlineSystemLoopStatus::ProceedingNewBroadcast;
  try {
    cachedBlockedUsersList = co_await client.ListFriends(FriendState::Blocked, blockedUsersListRequestLimit);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(
        fmt::format("Something went wrong during update of blockedUsersList! Error: {}", error.what()),
        DebugLogType::OnlineLogic);
  }
  blockedUsersRefreshLoopStatus = OnlineSystemLoopStatus::Idle;
}

}  // namespace game::online::systems
