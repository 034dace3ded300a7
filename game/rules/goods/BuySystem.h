#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of buying a quantity of one good.
class BuySystem : public ActionSystem<BuyE, BuyA> {
public:
  Entity CreateBuyExpected(int32_t playerId, GoodType goodType, int32_t maxToBuy,
                           PersonalityType sourcePersonalityType);
  /// Returns how many coins this quantity costs. `purchase` is the action that CreateBuyExpected has created.
  int32_t GetPrice(Entity purchase, int32_t quantity) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
