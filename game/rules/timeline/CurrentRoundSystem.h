#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Counts the rounds. A round ends when every player has had a turn.
class CurrentRoundSystem : public engine::System, public IUndoResult {
public:
  /// Starts a new game in round 1.
  void Init();
  /// The number of the round, from 1; -1 before the game has begun.
  int32_t GetCurrentRoundNumber() const;
  /// Increases the number of the round if a new round has begun. To be called after the turn has passed to the next
  /// player. `bigTurnOwnerId` is the player who owned the team's turn before; -1 without team play.
  void IncreaseRoundNumberIfNeeded(Entity requester, int32_t requesterPlayerId, int32_t bigTurnOwnerId);
  void UndoResult(Entity entity) override;

private:
  Entity counter() const;
};

}  // namespace game
