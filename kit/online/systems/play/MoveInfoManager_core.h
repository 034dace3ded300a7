#pragma once

#include <deque>

#include "kit/framework/records/MoveInfo_core.h"
#include "kit/online/systems/rooms/IRoomSystem_core.h"

namespace game::online::systems {

/// The moves of a game on its way between a device and its room: those of others until the game makes them, and those
/// of this device until nobody can take them back.
class MoveInfoManager_core {
public:
  /// Without a room it is a local game, which sends nothing.
  explicit MoveInfoManager_core(int32_t localPlayerId, IRoomSystem_core* room = nullptr);

  // Moves of others.
  void AddMoveToQueue(MoveInfo_core move) { movesToProceed.push_back(std::move(move)); }
  bool AnyMovesToDoLeft() const { return !movesToProceed.empty(); }
  /// Invalid without one.
  MoveInfo_core::MoveInfoType_core PeekFirstMoveInfoType() const;
  std::optional<MoveInfo_core> PeekFirstMoveInfo() const;
  std::optional<MoveInfo_core> GetNextMoveToDo();

  // Moves of this device.
  int32_t LocalPlayerId() const { return movesToSend.PlayerID; }
  const MoveInfo_core& GetMoveInfoToSend() const { return movesToSend; }
  bool HasLocalPlayerAnyMoveToSent() const { return !movesToSend.Actions.empty(); }
  void RemoveLastPADForLocalPlayer();
  void ClearPADsToSend() { movesToSend.Actions.clear(); }
  /// One action that was made here. It waits while it can be undone.
  void SendMoveIfNeeded(const Owned<PerformedActionData_core>& performed, bool canBeUndone);
  /// As the master.
  void SendAIMoves(const MoveInfo_core& move);

  engine::Event<void()> OnErrorOccured;

private:
  bool isPlayedByMaster(int32_t playerId) const;
  bool sendCachedLocalPlayerMoveInfoIfNeeded();

  IRoomSystem_core* room;
  std::deque<MoveInfo_core> movesToProceed;
  MoveInfo_core movesToSend;
};

}  // namespace game::online::systems
