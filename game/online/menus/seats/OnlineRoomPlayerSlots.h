#pragma once

#include <vector>

#include "game/online/menus/seats/UserInRoomSlot.h"

namespace game {

/// The seats of a room, filled in the order in which the players have joined.
class OnlineRoomPlayerSlots : public engine::Component {
public:
  std::vector<engine::Ref<UserInRoomSlot>> PlayerSlots;

  engine::Event<void(UserInRoomSlot& sender)> OnDeleteButtonOrLeaveRoomClicked;
  engine::Event<void(UserInRoomSlot& sender, int32_t slotId)> OnAddAIButtonClicked;
  engine::Event<void(UserInRoomSlot& sender, PlayerType type)> OnAITypeChanged;
  engine::Event<void(UserInRoomSlot& sender)> OnEnter;

  /// Shows the present players. May be called often.
  void RefreshPlayersList(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner);
  /// A name for the next AI player, which no other AI player has.
  std::string GetUnusedAIPlayerName() const;

protected:
  void OnCreated() override;
  virtual void show(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner);
};

/// The headline of a team, which has two seats.
class GroupSlotOnlineRoom : public engine::Component {
public:
  engine::Ref<engine::Label> HeaderText;
  void SetTeamId(size_t id);
};

/// The seats of a room with teams. Each player sits where he has chosen: the first two seats are the first team, the
/// next two the second, and so on.
class OnlineRoomTeamPlayerSlots : public OnlineRoomPlayerSlots {
public:
  std::vector<engine::Ref<GroupSlotOnlineRoom>> Teams;
  /// The seats of players who have no team yet.
  engine::Ref<OnlineRoomPlayerSlots> WithoutTeam;

protected:
  void OnEnabled() override;
  void show(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner) override;
};

/// Adds the seats to a column. They stand side by side where the width allows it.
OnlineRoomPlayerSlots& AddPlayerSlots(engine::Node& column);
OnlineRoomTeamPlayerSlots& AddTeamPlayerSlots(engine::Node& column);

}  // namespace game
