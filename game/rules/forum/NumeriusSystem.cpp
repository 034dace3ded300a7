#include "game/rules/forum/NumeriusSystem.h"

#include "game/rules/forum/TriggerGainCoinsPerHousesInProvincesSystem.h"

namespace game {

bool NumeriusSystem::BringsAnything(int32_t playerId) const {
  const auto& gains = GetWorld().GetSystem<TriggerGainCoinsPerHousesInProvincesSystem>();
  return gains.GetBonus(playerId, {Coins, PerNProvinces}) > 0;
}

std::vector<Entity> NumeriusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<TriggerGainCoinsPerHousesInProvincesSystem>().CreateNewTriggerGainCoinsExpected(
      playerId, Coins, PerNProvinces)};
}

}  // namespace game
