#pragma once

#include <set>

#include "engine/scene/ItemList.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/people/UserListElement.h"

namespace game {

enum class UserListType : int32_t { Friends, LastSeen, Opponents };

/// Friends, and who was there last. A press on one of them tells more of him. The owner of a room also invites them
/// from here.
class UserListPanel : public engine::Component {
public:
  engine::Ref<engine::Button> FindFriendButton;
  /// Seen while there is nobody to list.
  engine::Ref<engine::Node> NobodyElement;
  struct List {
    /// With its headline.
    engine::Ref<engine::Node> Container;
    engine::ItemList<UserListElement> Rows;
  };
  /// By UserListType.
  std::vector<List> Lists;

  /// Everybody listed can be invited to the room that this user is in.
  void AllowInviations() { setInvitationMode(true); }
  void HideInvitations() { setInvitationMode(false); }
  /// For the builder: listens to a new row.
  void AddRow(UserListElement& row);

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  void setInvitationMode(bool on);
  void refresh();
  UserListElement::Invitation invitationOf(const Person& person) const;
  void invite(const std::string& userId);
  void show(const Person& person, const engine::Node* row = nullptr);
  void askForDetails(UserListElement& row);
  void showDetails(const Person& person);
  void findFriend();

  bool invitationMode = false;
  /// Who sits in the room already.
  std::set<std::string> guests;
  /// Who was invited here, and nobody has answered yet.
  std::set<std::string> pendingInvitations;
  engine::Ref<UserListElement> lastClicked;
  /// Empty when nothing was asked for.
  std::string lastRequestedId;
};

UserListPanel& AddUserListPanel(engine::Node& column);

}  // namespace game
