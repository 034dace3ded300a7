#pragma once

#include <memory>

#include "engine/world/World.h"
#include "game/workbench/Keys.h"

namespace game {

using engine::Entity;

struct TestComponent {
  int32_t TestValue;
};

struct AnotherTestComponent {
  int32_t AnotherTestValue;
};

enum class TestEnum : int32_t { NONE, VAL1, VAL2, BOTH };

struct TestEnumFlagsComponent {
  game::TestEnum TestEnum;
};

struct TestBufferElement {
  int32_t InContainerValue;
};

struct TestContainerPointer {
  Entity BufferEntity;
};

class TestSystem : public engine::System {
public:
  Entity AddTestEntity();
  /// Sets TestValue to the entity's AnotherTestValue, or to 4 if it has none.
  void SetTestValueOnEntity(Entity entity);
  void SetTestValueOnEntities();
};

class TestEnumFlagsSystem : public engine::System {
public:
  /// Creates two entities: one with the flag VAL1, and one with both flags.
  void CreateTestEntities();
  std::string Describe() const;
};

class TestContainerSystem : public engine::System {
public:
  /// Creates an entity with a list of ten numbers. Returns a second new entity, which refers to the first.
  Entity CreateBuffer();
};

/// A small world for experiments with entities, components, buffers and systems.
class WorldExamples {
public:
  WorldExamples();
  static const std::vector<Key<WorldExamples>>& Keys();
  engine::World& World() { return *world; }

private:
  void start();
  std::string addEntities();

  std::unique_ptr<engine::World> world;
  Entity lastEntity;
  std::string saved;
};

}  // namespace game
