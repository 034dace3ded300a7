#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/lobby/MultiplayerRoomsListPanel.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"

namespace game {

/// Lists the user's online games and the rooms that he can join. Here he can enter a room, give up his seat in one, or
/// create a new game.
class LobbyWindow : public MultiplayerWindowTemplate_core {
public:
  enum class LobbyContent : int32_t { Invalid, SavedGames, OpenGamesAndInvitations };
  /// The key of the window parameter with an error message: the user has left a game for another room, and couldn't
  /// join that room.
  static constexpr std::string_view JoinErrorParamKey = "JoinError";

  engine::Ref<engine::Button> CreateNewGameButton;
  engine::Ref<engine::Button> FindPlayerButton;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  /// The notice that no room can be joined now, with the reason.
  engine::Ref<engine::Node> NoServerNotice;
  engine::Ref<HeaderWithMoreTabs> HeaderWithTabs;
  /// A list of rooms with its tab. Alert is shown if it is the user's turn in one of the rooms, or if he is invited.
  struct Tab {
    engine::Ref<MultiplayerRoomsListPanel> Panel;
    engine::Ref<engine::Label> Title;
    engine::Ref<engine::Label> Count;
    engine::Ref<engine::Node> Alert;
  };
  Tab SavedGames;
  Tab OpenGames;

  /// A picture that fills the space below short lists.
  engine::Ref<engine::Node> Ship;
  /// The first of the windows in which the user chooses a new game.
  engine::Ref<MainMenuWindowTemplate_core> SelectMapWindow;

  bool SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  /// Signs in again without asking the user.
  void OnUserDisconnected() override { renewSession(false); }
  void OnConnectionRestored() override;

private:
  engine::Routine refreshingPanelLoop();
  void OnGamesListRecived(const RoomLists& lists);  // Misspelt: OnGamesListReceived.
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
  void tellOfJoinError();

  LobbyContent currentContent = LobbyContent::OpenGamesAndInvitations;
  /// Whether the first lists have arrived. The tab to be shown is chosen only then.
  bool windowWasVisited = false;
  std::vector<std::string> invitedRooms;
  /// The room that the user is joining.
  RoomEntry joined;
};

LobbyWindow& AddLobbyWindow(engine::Node& menu);

}  // namespace game
