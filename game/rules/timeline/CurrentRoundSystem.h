#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Counts the rounds: one ends when everybody has had his turn.
class CurrentRoundSystem : public engine::System, public IUndoResult {
public:
  /// Starts a new game in round 1.
  void Init();
  /// -1 before the game has begun.
  int32_t GetCurrentRoundNumber() const;
  /// After the turn has passed on. The owner of the big turn is the one before it passed, -1 without team play.
  void IncreaseRoundNumberIfNeeded(Entity requester, int32_t requesterPlayerId, int32_t bigTurnOwnerId);
  void UndoResult(Entity entity) override;

private:
  Entity counter() const;
};

}  // namespace game
