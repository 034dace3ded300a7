#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/lobby/MultiplayerRoomSlotView.h"
#include "game/online/menus/people/UserListPanel.h"
#include "game/online/menus/seats/OnlineRoomPlayerSlots.h"
#include "game/shell/newgame/MapBand.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/buttons/HoldToPress.h"

namespace game {

/// The window of a room whose game hasn't started yet: shows the players, who of them is ready, and what the start
/// waits for. Each player chooses his colour. The owner can add AI players, invite others and start the game.
class OnlineRoomWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<MultiplayerRoomSlotView> MultiplayerGameInfoSlot;
  engine::Ref<MapBand> Map;
  engine::Ref<game::UserListPanel> UserListPanel;
  engine::Ref<engine::Label> GameStatusDescriptionLabel;
  /// Lets the user choose a colour. Hidden once he is ready.
  engine::Ref<engine::Button> JoinButton;
  engine::Ref<engine::Label> JoinButtonText;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  engine::Ref<HoldToPress> StartHold;
  // The seats of the room. In team play, only the second of these two parts is shown, otherwise only the first.
  engine::Ref<game::OnlineRoomPlayerSlots> OnlineRoomPlayerSlots;
  engine::Ref<game::OnlineRoomTeamPlayerSlots> OnlineRoomTeamPlayerSlots;

  engine::Ref<MainMenuWindowTemplate_core> LobbyWindow;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void OnBackButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  /// Signs in again and returns to the room, without asking the user.
  void OnUserDisconnected() override { renewSession(true); }
  void OnConnectionRestored() override;
  void OnRenewalFailed() override;

private:
  engine::Routine refreshingWindowLoop();
  void refreshWindowDetails();
  void updateButtonsAndGameStatus(const RoomEntry& room, const std::vector<Seat>& seats);
  void openStartedGame();
  void OnOtherPlayerLeft();

  void OnJoinButtonClicked();
  void chooseColor();
  void chooseColorInTeam(int32_t mostPlayers);
  /// Takes a colour. `slot` is the place in a team; -1 without team play.
  void take(PlayerColor color, int32_t slot);
  /// Makes the user ready as soon as the server has given him his colour.
  void getReadyWithColor(const std::vector<Seat>& seats);
  void OnAddAI(int32_t slotId);
  void OnDeleteAIPlayeOrLeaveRoomrButtonClicked(const UserInRoomSlot& slot);  // Misspelt: Player and Room.
  void OnAbandonRoomRequested();
  void leaveRoom(bool abandon);
  void askToGiveUpSeat(const Seat& seat);
  void explainRefusedStart();

  bool isTeamPlay = false;
  engine::Ref<game::OnlineRoomPlayerSlots> currentSlots;
  /// The seat that was last selected with the keyboard or a gamepad.
  engine::Ref<UserInRoomSlot> currentSelectedRoomSlot;
  /// Whether to show why the game can't start, after the owner has tried it.
  bool showsWarning = false;
  engine::RoutineHandle refreshing;
};

OnlineRoomWindow& AddOnlineRoomWindow(engine::Node& menu);

}  // namespace game
