#pragma once

#include "game/online/menus/talk/ChatAndNotificationsWindow.h"
#include "game/online/menus/talk/MultiplayerNotificationsHelperTolvarine.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/online/menus/talk/ShowChatAndNotificationsButtonManager.h"
#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

/// Shows pop-ups about online events while the user is in a menu or in a game, opens the chat window, and brings the
/// user into the room of a notification.
class ChatAndNotificationsController : public engine::Component {
public:
  // The parts of the controller.
  std::vector<engine::Ref<ShowChatAndNotificationsButtonManager>> ShowButtons;
  engine::Ref<game::ChatAndNotificationsWindow> ChatAndNotificationsWindow;
  engine::Ref<game::PopUpNotificationsPanel> PopUpNotificationsPanel;
  /// The navigation between the menu's windows; null in a game.
  engine::Ref<MainMenuNavigator_core> MainMenuNavigator;

  void OnAbandoned(const Seat& player);

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;

  virtual void reconsiderShowButtonState();
  void OnShowChatAndNotificationsButtonClicked();
  /// Whether the controller has to show this error after a failed join. Derived classes return false if the user
  /// already knows the error.
  virtual bool isJoinErrorToBeTold(const std::string& /*message*/) { return true; }
  /// Calls `leave`, which leaves the user's room or a running game. If the user would lose something, asks him first,
  /// and calls `leave` only if he confirms.
  virtual void askBeforeLeaving(std::function<void()> leave);

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  void followMenu();
  void reconsiderBadgeVsibility();
  /// Moves the pop-ups beside the chat window while that is open.
  void placePopUps();
  void OnPopupNotificationClicked(const NotificationEntry& notification);

  void OnRoomChatMessageArrived(const ChatLine& line);
  void OnNewNotificationRecived(const NotificationEntry& notification);  // Misspelt: OnNewNotificationReceived.
  void OnOtherPlayerLeftRoom(const Seat& player);
  /// Shows that a player has joined or left, depending on whether he is present now.
  void tellOfPlayer(const Seat& player);
  /// Shows that a player has lost the connection to a live game, which waits for him.
  void tellOfAwaited(const Seat& player);
  bool isTeamPlay() const { return MultiplayerNotificationsHelperTolvarine::IsInTeamPlay(*desk().Rooms); }
  bool isServerSilent() const { return desk().Account->IsServerSilent(); }

  void joinToRoom(const std::string& roomId);
  void leaveForRoom(const std::string& roomId);
  void proceedJoinRoom();
  void OnJoinedToRoom();
  void OnJoinedError(const std::string& message);
  /// Closes the loading pop-up after a join has ended. Returns whether this controller had started the join. Other
  /// windows handle the results of their own joins.
  bool endJoin();

  const IAccount* knownServer = nullptr;
  std::string targetedRoomToJoin;
  /// Whether to join the room as soon as the lists of the lobby arrive, after the old room has been left.
  bool openToProceed = false;
  bool isLoading = false;
  engine::RoutineHandle patience;
  bool isSilenceTold = false;
};

/// Builds the controller's window and its panel for pop-ups.
void FurnishChat(ChatAndNotificationsController& controller, engine::Node& area);

}  // namespace game
