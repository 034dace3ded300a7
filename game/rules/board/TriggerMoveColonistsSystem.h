#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that begins a movement of colonists, and grants a number of steps for the moves that follow.
class TriggerMoveColonistsSystem : public ActionSystem<TriggerMoveColonistsE, TriggerMoveColonistsA> {
public:
  Entity CreateTriggerMoveColonistsExpected(int32_t playerId, int32_t movesCount, PersonalityType source,
                                            bool triggerByFishMarket);
  /// The number of steps that the player's newest movement granted, or -1.
  int32_t GetMaxPossibleMovesCountFromLastAction(int32_t playerId) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
