#pragma once

#include <deque>

#include "kit/framework/records/MoveInfo_core.h"
#include "kit/online/systems/rooms/IRoomSystem_core.h"

namespace game::online::systems {

/// Queues moves between a local game and its room: received moves until the game makes them, and actions of this device
/// until they can't be undone any more.
class MoveInfoManager_core {
public:
  /// `room` is null for a local game, which sends nothing.
  explicit MoveInfoManager_core(int32_t localPlayerId, IRoomSystem_core* room = nullptr);

  // Received moves.
  void AddMoveToQueue(MoveInfo_core move) { movesToProceed.push_back(std::move(move)); }
  bool AnyMovesToDoLeft() const { return !movesToProceed.empty(); }
  /// The type of the first received move; Invalid if there is none.
  MoveInfo_core::MoveInfoType_core PeekFirstMoveInfoType() const;
  std::optional<MoveInfo_core> PeekFirstMoveInfo() const;
  std::optional<MoveInfo_core> GetNextMoveToDo();

  // Moves of this device.
  int32_t LocalPlayerId() const { return movesToSend.PlayerID; }
  const MoveInfo_core& GetMoveInfoToSend() const { return movesToSend; }
  bool HasLocalPlayerAnyMoveToSent() const { return !movesToSend.Actions.empty(); }
  void RemoveLastPADForLocalPlayer();
  void ClearPADsToSend() { movesToSend.Actions.clear(); }
  /// Adds an action that was made on this device to the waiting ones, and sends all of them. If the local player can
  /// still undo the action, nothing is sent yet.
  void SendMoveIfNeeded(const Owned<PerformedActionData_core>& performed, bool canBeUndone);
  /// Sends a move of an AI player, if this device is the room's master.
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
