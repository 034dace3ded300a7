#include "game/rules/goods/SellSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SellSystem::CreateSellExpected(int32_t playerId, GoodType goodType, int32_t maxToSell,
                                      PersonalityType sourcePersonality) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, SellE{goodType, maxToSell});
  if (sourcePersonality != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonality});
  return expected;
}

}  // namespace game
