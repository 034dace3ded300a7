#pragma once

#include <random>

#include "engine/world/World.h"

/// Makes random changes to the values, components and entities of a world, which still resembles a real game
/// afterwards.
class WorldMutator {
public:
  explicit WorldMutator(uint32_t seed) : random(seed) {}

  void Change(engine::World& world);

private:
  int32_t draw(size_t count) { return static_cast<int32_t>(random() % count); }
  template <typename T>
  T pick(const std::vector<T>& list) {
    return list[draw(list.size())];
  }

  void changeField(const engine::World& world, engine::Record& record);
  int32_t otherNumber(int32_t number);
  engine::Entity otherEntity(const engine::World& world, engine::Entity entity);
  void changeBuffer(engine::World& world, engine::Entity entity, engine::ComponentType type);

  std::mt19937 random;
};
