#include "game/rules/goods/BuySystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity BuySystem::CreateBuyExpected(int32_t playerId, GoodType goodType, int32_t maxToBuy,
                                    PersonalityType sourcePersonalityType) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, BuyE{goodType, maxToBuy});
  if (sourcePersonalityType != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonalityType});
  return expected;
}

}  // namespace game
