#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action for the second option of a Colonist card: the player gains coins, and more of them for each of his
/// colonists on the board.
class TriggerGainCoinsForColonistsOnBoardSystem
    : public ActionSystem<TriggerGainCoinsForColonistsOnBoardE, TriggerGainCoinsForColonistsOnBoardA> {
public:
  static constexpr int32_t BaseCoinsCount = 5;

  Entity CreateGainCoinsForColonistsOnBoardExpected(int32_t playerId);
  int32_t GetCoinsToGainForPlayer(int32_t playerId) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
