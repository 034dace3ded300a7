#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Opens the movement of colonists with a number of steps, which the player spends move by move.
class TriggerMoveColonistsSystem : public ActionSystem<TriggerMoveColonistsE, TriggerMoveColonistsA> {
public:
  Entity CreateTriggerMoveColonistsExpected(int32_t playerId, int32_t movesCount, PersonalityType source,
                                            bool triggerByFishMarket);
  /// The steps of the player's newest movement, or -1.
  int32_t GetMaxPossibleMovesCountFromLastAction(int32_t playerId) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
