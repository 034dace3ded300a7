#include "game/rules/model/RandomizerSystem.h"

#include "engine/world/World.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void RandomizerSystem::OnCreate() {
  auto& world = GetWorld();
  randomizerValuesEntity = world.Last(engine::With<RandomizerValues>());
  if (!randomizerValuesEntity) {
    randomizerValuesEntity = world.Create();
    world.Put(randomizerValuesEntity, RandomizerValues{Randomizer_core().TimeSeed});
  }
  timelineSystem = &world.GetSystem<TimelineSystem>();
  storehouseSystem = &world.GetSystem<StorehouseSystem>();
  playersSystem = &world.GetSystem<PlayersSystem>();
  currentActionSystem = &world.GetSystem<CurrentActionSystem>();
}

void RandomizerSystem::SetSpecificSeed(int32_t seed) {
  GetWorld().Set(randomizerValuesEntity, RandomizerValues{seed});
}

int32_t RandomizerSystem::GetTimeSeed() const {
  return GetWorld().Get<RandomizerValues>(randomizerValuesEntity).TimeSeed;
}

int32_t RandomizerSystem::RandomValueInRange(int32_t minValue, int32_t maxValue, int32_t seedModifier) const {
  return GetGenerator(seedModifier).Next(minValue, maxValue);
}

int32_t RandomizerSystem::getCurrentSeed(int32_t seedModifier) const {
  const int32_t player = currentActionSystem->GetCurrentPlayerId();
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(player);
  const struct {
    int32_t Factor, Value;
  } terms[] = {
      {1, seedModifier},
      {1, GetTimeSeed()},
      {231, player},
      {1, storehouse ? storehouseSystem->GetStorageSpaceLeft(storehouse) : 0},
      {1, timelineSystem->GetExpectedCount()},
      {3, timelineSystem->GetCurrentActionsCount()},
      {21, timelineSystem->GetDoneCount()},
      {466, playersSystem->GetPlayersCount()},
      {1398, static_cast<int32_t>(playersSystem->GetPlayerType(player))},
      {6990, playersSystem->GetPlayerOrderWithId(player)},
  };
  uint32_t seed = 0;
  for (const auto [factor, value] : terms) seed += static_cast<uint32_t>(factor) * static_cast<uint32_t>(value);
  return static_cast<int32_t>(seed);
}

}  // namespace game
