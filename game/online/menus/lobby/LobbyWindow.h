#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/lobby/MultiplayerRoomsListPanel.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"

namespace game {

/// Lists the online games of whoever is signed in, and the rooms that he can join. From here he enters one, leaves one
/// for good, or begins a new game.
class LobbyWindow : public MultiplayerWindowTemplate_core {
public:
  enum class LobbyContent : int32_t { Invalid, SavedGames, OpenGamesAndInvitations };
  /// Names the message that says why the room could not be entered for which the user has left a game.
  static constexpr std::string_view JoinErrorParamKey = "JoinError";

  engine::Ref<engine::Button> CreateNewGameButton;
  engine::Ref<engine::Button> AccountButton;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  /// Says why nothing can be entered now.
  engine::Ref<engine::Node> NoServerNotice;
  engine::Ref<HeaderWithMoreTabs> HeaderWithTabs;
  /// A list with its tab. Signs on the tabs tell of turns and invitations.
  struct Tab {
    engine::Ref<MultiplayerRoomsListPanel> Panel;
    engine::Ref<engine::Label> Title;
    engine::Ref<engine::Label> Count;
    engine::Ref<engine::Node> Alert;
  };
  Tab SavedGames;
  Tab OpenGames;

  /// Below short lists.
  engine::Ref<engine::Node> Ship;
  /// The first window of a new game.
  engine::Ref<MainMenuWindowTemplate_core> SelectMapWindow;

  bool SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  /// It tries to come back by itself.
  void OnUserDisconnected() override { renewSession(false); }
  void OnUserReturned() override;

private:
  engine::Routine refreshingPanelLoop();
  void OnGamesListRecived(const RoomLists& lists);
  void chooseGameThatWaits();
  void updateDisplayingLists(const RoomLists& lists);
  void setContent(LobbyContent content);
  const Tab& currentTab() const { return currentContent == LobbyContent::SavedGames ? SavedGames : OpenGames; }
  void refreshEnterRoomButton();
  void refreshSelectables();

  void createNewGame();
  void enterRoom(const RoomEntry& room);
  void askForPassword(const RoomEntry& room);
  void askToAbandon(const RoomEntry& room);
  void rejectInvitation(const RoomEntry& room);
  void joinToRoom(const RoomEntry& room, const std::string& password = {});
  void OnJoinedToRoom();
  void tellOfLostSeats();
  void tellOfJoinError();

  LobbyContent currentContent = LobbyContent::OpenGamesAndInvitations;
  /// The tab is chosen once, when the first lists have come.
  bool windowWasVisited = false;
  std::vector<std::string> invitedRooms;
  /// Which room is entered.
  RoomEntry joined;
};

LobbyWindow& AddLobbyWindow(engine::Node& menu);

}  // namespace game
