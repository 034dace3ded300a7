#include "game/rules/goods/SelectGoodFromListToGainSystem.h"

#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                         const std::vector<GoodType>& goods,
                                                                         Entity refferedEntity,
                                                                         PersonalityType personalitySource) {
  auto& world = GetWorld();
  const Entity expected =
      world.GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped);
  const auto offered = world.AddBuffer<SelectGoodFromListToGainE>(expected);
  for (const GoodType good : goods) offered.Add({good, refferedEntity});
  if (personalitySource != PersonalityType::NoType) world.Put(expected, PersonalitySource{personalitySource});
  return expected;
}

Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                         const std::vector<GoodTypeWithQuantity>& goods,
                                                                         Entity refferedEntity,
                                                                         PersonalityType personalitySource) {
  std::vector<GoodType> types;
  for (const auto& good : goods) types.push_back(good.GoodType);
  const Entity expected = CreateNewSelectGoodFromListEntity(playerId, types, refferedEntity, personalitySource);
  const auto quantities = GetWorld().AddBuffer<GoodTypeWithQuantityComponent>(expected);
  for (const auto& [good, quantity] : goods) quantities.Add({good, quantity});
  return expected;
}

}  // namespace game
