#pragma once

#include "game/online/menus/talk/ChatAndNotificationsWindow.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/online/menus/talk/ShowChatAndNotificationsButtonManager.h"
#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

/// Tells of what happens online while the user does something else, in a menu or in a game, and leads him there: to the
/// chat, to his news, or into the room that they speak of.
class ChatAndNotificationsController : public engine::Component {
public:
  // Its parts.
  std::vector<engine::Ref<ShowChatAndNotificationsButtonManager>> ShowButtons;
  engine::Ref<game::ChatAndNotificationsWindow> ChatAndNotificationsWindow;
  engine::Ref<game::PopUpNotificationsPanel> PopUpNotificationsPanel;
  /// None in a game.
  engine::Ref<MainMenuNavigator_core> MainMenuNavigator;

  void OnAbandoned(const Seat& player);

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;

  void reconsiderShowButtonState();
  void OnShowChatAndNotificationsButtonClicked();
  /// Whether the user still has to hear why he can't enter a room.
  virtual bool isJoinErrorToBeTold(const std::string& /*message*/) { return true; }
  /// Whoever would lose something by it is asked first.
  virtual void askBeforeLeaving(std::function<void()> leave) { leave(); }

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  void followMenu();
  void reconsiderBadgeVsibility();
  /// Beside the window, where that is open.
  void placePopUps();
  void OnPopupNotificationClicked(const NotificationEntry& notification);

  void OnRoomChatMessageArrived(const ChatLine& line);
  void OnNewNotificationRecived(const NotificationEntry& notification);
  void OnOtherPlayerLeftRoom(const Seat& player);
  bool isOpen(WindowToLoad window) const;
  /// Tells that a player has come or gone: at once, and then every half a minute if that has changed meanwhile.
  void tellOfPlayer(const Seat& player);
  engine::Routine followPlayer(std::string userId);
  bool isServerSilent() const { return desk().Account->IsServerSilent(); }

  void joinToRoom(const std::string& roomId);
  void proceedJoinRoom();
  void OnJoinedToRoom();
  void OnJoinedError(const std::string& message);
  /// Nothing is waited for any longer. Whether the join was asked for here: other windows tell of theirs.
  bool endJoin();

  struct FollowedPlayer {
    Seat Newest;
    engine::RoutineHandle Following;
  };

  const IAccount* knownServer = nullptr;
  std::map<std::string, FollowedPlayer> followedPlayers;
  std::string targetedRoomToJoin;
  /// The room before has been left, and the lobby's lists are to come.
  bool openToProceed = false;
  bool isLoading = false;
  engine::RoutineHandle patience;
  bool isSilenceTold = false;
};

/// Builds its window and its pop-ups.
void FurnishChat(ChatAndNotificationsController& controller, engine::Node& area);

}  // namespace game
