#pragma once

#include <vector>

#include "game/online/menus/seats/UserInRoomSlot.h"

namespace game {

/// The seats of a room, taken in the order in which their players came.
class OnlineRoomPlayerSlots : public engine::Component {
public:
  std::vector<engine::Ref<UserInRoomSlot>> PlayerSlots;

  engine::Event<void(UserInRoomSlot& sender)> OnDeleteButtonOrLeaveRoomClicked;
  engine::Event<void(UserInRoomSlot& sender, int32_t slotId)> OnAddAIButtonClicked;
  engine::Event<void(UserInRoomSlot& sender, PlayerType type)> OnAITypeChanged;
  engine::Event<void(UserInRoomSlot& sender)> OnEnter;

  /// Shows whoever is there now. It may be called often.
  void RefreshPlayersList(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner);
  /// For another AI player.
  std::string GetUnusedAIPlayerName() const;

protected:
  void OnCreated() override;
  virtual void show(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner);
};

/// Two seats that play together.
class GroupSlotOnlineRoom : public engine::Component {
public:
  engine::Ref<engine::Label> HeaderText;
  void SetTeamId(size_t id);
};

/// The seats of a room with teams, where everybody has chosen his own: those of the first team, then of the next.
class OnlineRoomTeamPlayerSlots : public OnlineRoomPlayerSlots {
public:
  std::vector<engine::Ref<GroupSlotOnlineRoom>> Teams;
  /// Players who have no team yet.
  engine::Ref<OnlineRoomPlayerSlots> WithoutTeam;

protected:
  void OnEnabled() override;
  void show(const std::vector<Seat>& players, int32_t maxPlayersNumber, bool localPlayerIsRoomOwner) override;
};

/// Adds the seats below each other, or beside each other where there is room.
OnlineRoomPlayerSlots& AddPlayerSlots(engine::Node& column);
OnlineRoomTeamPlayerSlots& AddTeamPlayerSlots(engine::Node& column);

}  // namespace game
