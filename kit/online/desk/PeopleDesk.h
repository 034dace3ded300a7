#pragma once

#include <deque>

#include "game/online/desk/IPeople.h"
#include "kit/online/systems/OnlineManager_core.h"

namespace game {

/// Other users, as the systems know them.
class PeopleDesk : public IPeople {
public:
  explicit PeopleDesk(online::systems::OnlineManager_core& systems);

  std::vector<Person> Friends() const override;
  std::vector<Person> LastSeen() const override;
  bool IsOnline(const std::string& userId) const override;
  bool IsFriend(const std::string& userId) const override;
  bool IsBlocked(const std::string& userId) const override { return systems.Users.IsUserBlocked(userId); }

  bool Find(const PersonQuery& who) override;
  bool Describe(const std::string& userId) override;
  bool AddFriend(const std::string& userId) override;
  bool RemoveFriend(const std::string& userId) override;
  bool Block(const std::string& userId) override { return systems.Users.BlockUser(userId); }
  bool Unblock(const std::string& userId) override { return systems.Users.UnblockUser(userId); }
  /// Reports go to the makers.
  bool Report(const PlayerReport&) override { return false; }

  std::vector<Person> PeopleOf(const std::vector<online::systems::MultiplayerUserInfo_core>& users) const;

private:
  Person personOf(const online::systems::MultiplayerUserInfo_core& user) const;
  online::systems::Task<> describe(std::vector<online::systems::MultiplayerUserInfo_core> users);
  void answerSearch(const std::optional<Person>& person);

  online::systems::OnlineManager_core& systems;
  /// The server answers searches in their order.
  std::deque<PersonQuery> searched;
  /// Who could not become a friend just now: he is blocked.
  std::string refusedFriend;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
