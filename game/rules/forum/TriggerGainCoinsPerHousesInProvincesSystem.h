#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The automatic action that pays coins for provinces with houses of the player.
class TriggerGainCoinsPerHousesInProvincesSystem
    : public ActionSystem<TriggerGainCoinsPerHousesInProvincesE, TriggerGainCoinsPerHousesInProvincesA> {
public:
  Entity CreateNewTriggerGainCoinsExpected(int32_t playerId, int32_t coinsPerNProvinces, int32_t nProvinces);
  /// The number of coins that the player would gain now.
  int32_t GetBonus(int32_t playerId, const TriggerGainCoinsPerHousesInProvincesE& terms) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
