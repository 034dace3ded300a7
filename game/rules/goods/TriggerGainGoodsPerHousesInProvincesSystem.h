#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Goods for the provinces in which the player has built.
class TriggerGainGoodsPerHousesInProvincesSystem
    : public ActionSystem<TriggerGainGoodsPerHousesInProvincesE, TriggerGainGoodsPerHousesInProvincesA> {
public:
  Entity CreateNewTriggerGainGoodsExpected(int32_t playerId, const GoodTypeWithQuantity& goodsPerNProvinces,
                                           int32_t nProvinces);
  /// One good for each full group of so many provinces.
  GoodTypeWithQuantity GetBonus(int32_t playerId, int32_t perNProvinces,
                                const GoodTypeWithQuantity& goodTypePerQualifiedProvince) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
