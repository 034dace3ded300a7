#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Buying a number of one good.
class BuySystem : public ActionSystem<BuyE, BuyA> {
public:
  Entity CreateBuyExpected(int32_t playerId, GoodType goodType, int32_t maxToBuy,
                           PersonalityType sourcePersonalityType);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  int32_t priceOf(Entity action) const;
};

}  // namespace game
