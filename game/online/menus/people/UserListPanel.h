#pragma once

#include <set>

#include "engine/scene/ItemList.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/people/UserListElement.h"

namespace game {

enum class UserListType : int32_t { Friends, LastSeen, Opponents };

/// Lists the user's friends and the users who were online last. A click on one of them shows more about him. The owner
/// of a room can also invite them here.
class UserListPanel : public engine::Component {
public:
  engine::Ref<engine::Button> FindFriendButton;
  /// The notice that is shown while the lists are empty.
  engine::Ref<engine::Node> NobodyElement;
  struct List {
    /// The list with its headline.
    engine::Ref<engine::Node> Container;
    engine::ItemList<UserListElement> Rows;
  };
  /// The lists of users, indexed by UserListType.
  std::vector<List> Lists;

  /// Shows buttons that invite the listed users to the present room. The name is misspelt: Invitations.
  void AllowInviations() { setInvitationMode(true); }
  void HideInvitations() { setInvitationMode(false); }
  /// Listens to the events of a new row. Called by the builder.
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
  void askForDetails(UserListElement& row);
  void showDetails(const Person& person);
  void findFriend();

  bool invitationMode = false;
  /// The ids of users who already have a seat in the room.
  std::set<std::string> guests;
  /// The ids of users whose invitation the server hasn't confirmed yet.
  std::set<std::string> pendingInvitations;
  engine::Ref<UserListElement> lastClicked;
  /// The id of the user whose details were requested; empty if none.
  std::string lastRequestedId;
};

UserListPanel& AddUserListPanel(engine::Node& column);

}  // namespace game
