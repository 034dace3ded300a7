#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/lobby/MultiplayerRoomSlotView.h"
#include "game/online/menus/people/UserListPanel.h"
#include "game/online/menus/seats/OnlineRoomPlayerSlots.h"
#include "game/shell/newgame/MapBand.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

namespace game {

/// The room of a game that has not started yet: who is there, who is ready, and what the start waits for. Everybody
/// chooses his own colour. The owner adds AI players, invites others, and starts.
class OnlineRoomWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<MultiplayerRoomSlotView> MultiplayerGameInfoSlot;
  engine::Ref<MapBand> Map;
  engine::Ref<game::UserListPanel> UserListPanel;
  engine::Ref<engine::Label> GameStatusDescriptionLabel;
  /// Takes a colour, or another one.
  engine::Ref<engine::Button> JoinButton;
  engine::Ref<engine::Label> JoinButtonText;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  /// Fills while a gamepad's button is held that starts the game.
  engine::Ref<engine::PictureView> StartGameImage;
  // One of them is shown.
  engine::Ref<game::OnlineRoomPlayerSlots> OnlineRoomPlayerSlots;
  engine::Ref<game::OnlineRoomTeamPlayerSlots> OnlineRoomTeamPlayerSlots;

  engine::Ref<MainMenuWindowTemplate_core> LobbyWindow;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void OnBackButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  /// It tries to come back into the room by itself.
  void OnUserDisconnected() override { renewSession(true); }
  void OnUserReturned() override;

private:
  engine::Routine refreshingWindowLoop();
  void refreshWindowDetails();
  void updateButtonsAndGameStatus(const RoomEntry& room, const std::vector<Seat>& seats);
  void openStartedGame();
  void OnOtherPlayerLeft();

  void OnJoinButtonClicked();
  void chooseColor();
  void chooseColorInTeam(int32_t mostPlayers);
  struct ChosenSeat {
    PlayerColor Color = PlayerColor::Invalid;
    /// Of a team.
    int32_t Slot = -1;
  };
  void take(const ChosenSeat& seat);
  void getReady(const std::vector<Seat>& seats);
  void OnAddAI(int32_t slotId);
  void OnDeleteAIPlayeOrLeaveRoomrButtonClicked(const UserInRoomSlot& slot);
  void OnAbandonRoomRequested();
  void leaveRoom(bool abandon);
  void askToGiveUpSeat(const Seat& seat);
  void tellIfColorIsTaken(const std::vector<Seat>& seats);
  void holdToStart();

  bool isTeamPlay = false;
  engine::Ref<game::OnlineRoomPlayerSlots> currentSlots;
  /// Keyboard or gamepad have selected it last.
  engine::Ref<UserInRoomSlot> currentSelectedRoomSlot;
  std::optional<ChosenSeat> wanted;
  /// The server hasn't said yet whether he gets it.
  PlayerColor askedFor = PlayerColor::Invalid;
  /// A start was refused, and something is still missing.
  bool showsWarning = false;
  engine::RoutineHandle refreshing;
  /// Frames for which the button has been held.
  int heldFor = 0;
  engine::RoutineHandle release;
};

OnlineRoomWindow& AddOnlineRoomWindow(engine::Node& menu);

}  // namespace game
