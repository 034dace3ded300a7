/*
 * Turns a specialist card into a gain of one kind of good, with one unit for each city where the
 * player has a house and which produces it, up to the free space in his storehouse. The expected
 * component carries the good from creation to apply, which counts the cities and the space at that
 * moment and queues the gain.
 */
#include "game/rules/cards/SpecialistCardSystem.h"

#include <algorithm>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SpecialistCardSystem::CreateSpecialistCardExpected(int32_t playerId, GoodType goodType) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    ProduceGoodInAllCitiesE{goodType});
}

bool SpecialistCardSystem::CanPlaySpecialist(int32_t currentPlayer, PersonalityType personality) const {
  const GoodType good = EnumsLogic::GetGoodTypeForSpecialistPersonality(personality);
  // A personality that is no specialist maps to NONE, and the check stops there before it looks
  // for cities.
  return good != GoodType::NONE && !GetWorld()
                                        .GetSystem<CitiesSystem>()
                                        .GetAllCitiesWithHouseOfPlayerWithProducedGood(currentPlayer, good)
                                        .empty();
}

void SpecialistCardSystem::apply(Entity action) {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const GoodType good = world.Get<ProduceGoodInAllCitiesE>(action).Value;
  const auto cities = static_cast<int32_t>(
      world.GetSystem<CitiesSystem>().GetAllCitiesWithHouseOfPlayerWithProducedGood(player, good).size());
  const int32_t space = storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(player));
  // With four matching cities and space for two goods, the player gains two. With no city or no
  // space, the quantity is zero, and the gain action is queued all the same. The personality is
  // derived back from the good, so that the gain names its specialist.
  world.GetSystem<TimelineSystem>().After(action).Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(
      player, {good, std::min(cities, space)}, EnumsLogic::GetSpecialistPersonalityfromGoodType(good)));
}

}  // namespace game
