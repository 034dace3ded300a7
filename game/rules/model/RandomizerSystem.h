#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/foundation/Randomizer_core.h"
#include "game/rules/model/Entity.h"

namespace game {

class CurrentActionSystem;
class PlayersSystem;
class StorehouseSystem;
class TimelineSystem;

/// All random decisions of the rules. The seed of each is derived from the state of the game, so that the same state
/// gives the same result on every device.
class RandomizerSystem : public engine::System {
public:
  void SetSpecificSeed(int32_t seed);
  int32_t GetTimeSeed() const;

  /// Returns a random generator for decisions that need several numbers. Such numbers must come from one generator,
  /// because generators with neighbouring seeds give related numbers.
  SubtractiveGenerator GetGenerator(int32_t seedModifier) const {
    return SubtractiveGenerator(getCurrentSeed(seedModifier));
  }

  /// A number from minValue to maxValue - 1.
  int32_t RandomValueInRange(int32_t minValue, int32_t maxValue, int32_t seedModifier) const;

  template <typename T>
  std::vector<T> Shuffle(std::vector<T> list, int32_t seedModifier) const {
    return GetGenerator(seedModifier).Shuffle(std::move(list));
  }

protected:
  void OnCreate() override;

private:
  int32_t getCurrentSeed(int32_t seedModifier) const;

  Entity randomizerValuesEntity;
  TimelineSystem* timelineSystem = nullptr;
  StorehouseSystem* storehouseSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
  CurrentActionSystem* currentActionSystem = nullptr;
};

}  // namespace game
