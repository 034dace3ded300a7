#include "game/rules/forum/NumeriusSystem.h"

#include "game/rules/forum/TriggerGainCoinsPerHousesInProvincesSystem.h"

namespace game {

std::vector<Entity> NumeriusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<TriggerGainCoinsPerHousesInProvincesSystem>().CreateNewTriggerGainCoinsExpected(
      playerId, Coins, PerNProvinces)};
}

}  // namespace game
