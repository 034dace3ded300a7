#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of selling a quantity of one good.
class SellSystem : public ActionSystem<SellE, SellA> {
public:
  Entity CreateSellExpected(int32_t playerId, GoodType goodType, int32_t maxToSell, PersonalityType sourcePersonality);
  /// The coins that the player gets for this quantity. `sale` is an expected action with a SellE.
  int32_t GetProceeds(Entity sale, int32_t quantity) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
