#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Coins for the provinces in which the player has built.
class TriggerGainCoinsPerHousesInProvincesSystem
    : public ActionSystem<TriggerGainCoinsPerHousesInProvincesE, TriggerGainCoinsPerHousesInProvincesA> {
public:
  Entity CreateNewTriggerGainCoinsExpected(int32_t playerId, int32_t coinsPerNProvinces, int32_t nProvinces);
  /// What the player would get now.
  int32_t GetBonus(int32_t playerId, const TriggerGainCoinsPerHousesInProvincesE& terms) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
