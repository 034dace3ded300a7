#pragma once

#include <optional>

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// A seat of an online room: shows its player and whether he is ready, or that the seat is free.
class UserInRoomSlot : public engine::Component {
public:
  enum class UserInRoomSlotState : int32_t { EmptySlot, PlayerReady, PlayerConsidering, PlayerAI, PlayerHost };
  static UserInRoomSlotState GetStateForPlayerInfo(const std::optional<Seat>& player);

  // The parts of the seat.
  engine::Ref<engine::Node> PlayerPart;
  engine::Ref<engine::Button> EmptySlotButton;
  engine::Ref<engine::Label> EmptySlotDescription;
  engine::Ref<engine::PictureView> EmptySlotIcon;
  engine::Ref<engine::Label> PlayerNicknameText;
  engine::Ref<engine::PictureView> PlayerPortraitImage;
  engine::Ref<engine::PictureView> PlayerSymbolIconImage;
  engine::Ref<engine::PictureView> ColorblindIconImage;
  /// Shows whether the player is the host, considering, ready or an AI player. For AI players, the owner of the room
  /// sees AiTypeDropdown instead.
  engine::Ref<engine::Node> PlayerStatusTypeModule;
  engine::Ref<engine::PictureView> DescriptionStatusIconImage;
  engine::Ref<engine::Label> PlayerStatusText;
  engine::Ref<engine::DropDown> AiTypeDropdown;
  /// An icon that shows whether the player is ready.
  engine::Ref<engine::PictureView> PlayerTopRightStatusIconImage;
  engine::Ref<engine::Button> DeleteButton;
  engine::Ref<engine::PictureView> DeleteOrLeaveButtonIconImage;

  engine::Event<void(UserInRoomSlot& sender, PlayerType type)> OnAITypeChanged;
  /// The button that frees the seat was pressed. It is shown on AI players, on guests who are away, and on the
  /// user's own seat, where it means leaving.
  engine::Event<void(UserInRoomSlot& sender)> OnDeleteButtonOrLeaveRoomClicked;
  engine::Event<void(UserInRoomSlot& sender)> OnAddAIButtonClicked;
  /// A part of the seat has been selected with the keyboard or a gamepad.
  engine::Event<void(UserInRoomSlot& sender)> OnEnter;

  /// Shows a player, or a free seat for nullopt. If `mayAddAI` is true, a free seat has a button that adds an AI
  /// player. If `inTeam` is true, the colours of the player's team are shown.
  void SetPlayerInfo(const std::optional<Seat>& player, bool localPlayerIsRoomOwner, bool mayAddAI, bool inTeam);
  /// Shows or hides the whole seat. Rooms for fewer players don't need all seats.
  void SetWholeSlotActive(bool active);
  const std::optional<Seat>& PlayerInfo() const { return playerInfo; }
  UserInRoomSlotState CurrentState() const { return GetStateForPlayerInfo(playerInfo); }

  // Change the level of an AI player to the next or the previous one. The first level follows the last one.
  void NextPlayerType() { stepPlayerType(1); }
  void PrevPlayerType() { stepPlayerType(-1); }

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void showPlayer(bool localPlayerIsRoomOwner, bool inTeam);
  void showStatus();
  void setPlayerIcon(PlayerColor color, bool inTeam);
  void stepPlayerType(int step);

  std::optional<Seat> playerInfo;
};

}  // namespace game
