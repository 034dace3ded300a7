#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that ends the game. It adds actions that sell all goods of the players, and behind them the EndGameFlagE,
/// which is never answered.
class TriggerEndGameSystem : public ActionSystem<TriggerEndGameE, TriggerEndGameA> {
public:
  Entity CreateTriggerEndGameExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
