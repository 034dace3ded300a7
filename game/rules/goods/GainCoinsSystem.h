#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class PlayersSystem;

/// The action of gaining coins, for the player himself or for another player on whose behalf he acts.
class GainCoinsSystem : public ActionSystem<GainCoinsE, GainCoinsA> {
public:
  Entity CreateGetCoinsExpected(int32_t playerId, int32_t coinsCount);

protected:
  void OnCreate() override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  int32_t targetOf(Entity action) const;

  CurrentActionSystem* currentActionSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
};

}  // namespace game
