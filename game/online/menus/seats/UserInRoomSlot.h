#pragma once

#include <optional>

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/roomgame/Seat.h"

namespace game {

/// A seat of an online room: who sits there and whether he is ready, or that it is free.
class UserInRoomSlot : public engine::Component {
public:
  enum class UserInRoomSlotState : int32_t { EmptySlot, PlayerReady, PlayerConsidering, PlayerAI, PlayerHost };
  static UserInRoomSlotState GetStateForPlayerInfo(const std::optional<Seat>& player);

  // Its parts.
  engine::Ref<engine::Node> PlayerPart;
  engine::Ref<engine::Button> EmptySlotButton;
  engine::Ref<engine::Label> EmptySlotDescription;
  engine::Ref<engine::PictureView> EmptySlotIcon;
  engine::Ref<engine::Label> PlayerNicknameText;
  engine::Ref<engine::PictureView> PlayerPortraitImage;
  engine::Ref<engine::PictureView> PlayerSymbolIconImage;
  engine::Ref<engine::PictureView> ColorblindIconImage;
  /// What he is. The owner sees the level of an AI player as a choice.
  engine::Ref<engine::Node> PlayerStatusTypeModule;
  engine::Ref<engine::PictureView> DescriptionStatusIconImage;
  engine::Ref<engine::Label> PlayerStatusText;
  engine::Ref<engine::DropDown> AiTypeDropdown;
  /// A sign of whether the others wait for him.
  engine::Ref<engine::PictureView> PlayerTopRightStatusIconImage;
  engine::Ref<engine::Button> DeleteButton;
  engine::Ref<engine::PictureView> DeleteOrLeaveButtonIconImage;

  engine::Event<void(UserInRoomSlot& sender, PlayerType type)> OnAITypeChanged;
  /// For an AI player, for a guest who is away or not ready, or for oneself.
  engine::Event<void(UserInRoomSlot& sender)> OnDeleteButtonOrLeaveRoomClicked;
  engine::Event<void(UserInRoomSlot& sender)> OnAddAIButtonClicked;
  /// Keyboard or gamepad have selected something of it.
  engine::Event<void(UserInRoomSlot& sender)> OnEnter;

  /// In a team, colours are those of the team. Whoever may add AI players is offered that on a free seat.
  void SetPlayerInfo(const std::optional<Seat>& player, bool localPlayerIsRoomOwner, bool mayAddAI, bool inTeam);
  /// A room has fewer seats than there is room for.
  void SetWholeSlotActive(bool active);
  const std::optional<Seat>& PlayerInfo() const { return playerInfo; }
  UserInRoomSlotState CurrentState() const { return GetStateForPlayerInfo(playerInfo); }

  // After the last level comes the first.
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
