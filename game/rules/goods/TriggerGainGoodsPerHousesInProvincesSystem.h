#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The automatic action that gives goods for provinces with houses of the player.
class TriggerGainGoodsPerHousesInProvincesSystem
    : public ActionSystem<TriggerGainGoodsPerHousesInProvincesE, TriggerGainGoodsPerHousesInProvincesA> {
public:
  Entity CreateNewTriggerGainGoodsExpected(int32_t playerId, const GoodTypeWithQuantity& goodsPerNProvinces,
                                           int32_t nProvinces);
  /// What the player would gain now: the good once for each full group of `perNProvinces` provinces with his houses.
  GoodTypeWithQuantity GetBonus(int32_t playerId, int32_t perNProvinces,
                                const GoodTypeWithQuantity& goodTypePerQualifiedProvince) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
