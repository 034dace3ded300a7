#include "kit/online/desk/PeopleDesk.h"

#include <algorithm>

#include "kit/online/records/ServerConsts.h"

namespace game {

using namespace online::systems;

PeopleDesk::PeopleDesk(OnlineManager_core& systems) : systems(systems) {
  auto& users = systems.Users;
  listen(systems.Authorization.OnEstablishConnection, [&users] { users.RequestRefreshFriendList(); });
  listen(users.OnFriendsListReceived, [this](const auto&) { OnFriendsChanged(); });
  listen(users.OnLastOnlineUsersListReceived, [this](const auto&) { OnLastSeenChanged(); });
  listen(users.OnOnlineUserFoundByNameOrEmail,
         [this](const MultiplayerUserInfo_core& user) { answerSearch(personOf(user)); });
  listen(users.OnFindUserByNameOrEmailFailed, [this](const std::string& error) { answerSearch({}, !error.empty()); });
  listen(users.OnCantAddFriendOfId, [this](const std::string& userId) { refusedFriend = userId; });
  listen(users.OnRelationChangeEnded, [this](RelationChange_core change, const std::string& userId, bool success) {
    const bool isRefused = std::exchange(refusedFriend, "") == userId;
    const std::string reason = isRefused ? "LKey_Online_CantBefriend" : "LKey_Core_ErrorOccured";
    const auto tell = [&](const Result& result) { result(userId, success, success ? "" : reason); };
    switch (change) {
      case RelationChange_core::AddFriend:
        return tell(OnFriendAdded);
      case RelationChange_core::DeleteFriend:
        return tell(OnFriendRemoved);
      case RelationChange_core::Block:
        return tell(OnBlocked);
      case RelationChange_core::Unblock:
        return tell(OnUnblocked);
    }
  });
}

Person PeopleDesk::personOf(const MultiplayerUserInfo_core& user) const {
  return {.Id = user.UserID,
          .DisplayName = user.DisplayName,
          .IsOnline = user.IsOnline,
          .IsFriend = IsFriend(user.UserID),
          .IsBlocked = systems.Users.IsUserBlocked(user.UserID),
          .LastLogin = user.LastLogin.value_or(0)};
}

std::vector<Person> PeopleDesk::PeopleOf(const IUsersSystem_core::Users& users) const {
  std::vector<Person> people;
  for (const auto& user : users) people.push_back(personOf(user));
  return people;
}

std::vector<Person> PeopleDesk::Friends() const {
  return PeopleOf(systems.Users.GetCachedFriendList());
}

std::vector<Person> PeopleDesk::LastSeen() const {
  return PeopleOf(systems.Users.GetCachedLastOnlineUsers());
}

bool PeopleDesk::IsOnline(const std::string& userId) const {
  if (userId == systems.Authorization.UserID()) return systems.ClientState.IsConnected();
  for (const auto& users : {systems.Users.GetCachedLastOnlineUsers(), systems.Users.GetCachedFriendList()}) {
    const auto known = std::ranges::find(users, userId, &MultiplayerUserInfo_core::UserID);
    if (known != users.end()) return known->IsOnline;
  }
  return systems.Users.IsUserOnline(userId);
}

bool PeopleDesk::IsFriend(const std::string& userId) const {
  const auto friends = systems.Users.GetCachedFriendList();
  return std::ranges::find(friends, userId, &MultiplayerUserInfo_core::UserID) != friends.end();
}

/// Searches by the address or by one name, which the server compares with display names and user names.
bool PeopleDesk::Find(const PersonQuery& who) {
  const bool isEmail = !who.Email.empty();
  const auto key = isEmail ? ServerConsts::UserEmail : ServerConsts::UserDisplayname;
  const auto& name = isEmail ? who.Email : who.Username.empty() ? who.DisplayName : who.Username;
  if (name.empty() || !systems.ClientState.IsConnected()) return false;
  searched.push_back(who);
  return systems.Users.RequestInfoAboutUserOfNameOrEmail({{std::string(key), name}});
}

void PeopleDesk::answerSearch(const std::optional<Person>& person, bool hasFailed) {
  if (searched.empty()) return;
  const auto who = std::move(searched.front());
  searched.pop_front();
  if (hasFailed) return OnSearchFailed(who, "LKey_Core_ErrorOccured");
  OnFound(who, person);
}

bool PeopleDesk::Describe(const std::string& userId) {
  return !userId.empty() && systems.ClientState.IsConnected() &&
         systems.Users.RequestInfoAboutUsersOfId({userId},
                                                 [this](const IUsersSystem_core::Users& users) { describe(users); });
}

Task<> PeopleDesk::describe(IUsersSystem_core::Users users) {
  const auto checked = co_await ReplaceProfanity(systems.Profanity, ProfanityCheckMode_core::AllFilters, users);
  for (const auto& user : checked.Elements) OnDescribed(personOf(user));
}

bool PeopleDesk::AddFriend(const std::string& userId) {
  return systems.ClientState.IsConnected() && systems.Users.AddFriend(userId);
}

bool PeopleDesk::RemoveFriend(const std::string& userId) {
  return systems.ClientState.IsConnected() && systems.Users.DeleteFriend(userId);
}

}  // namespace game
