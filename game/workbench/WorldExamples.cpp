#include "game/workbench/WorldExamples.h"

#include "engine/world/WorldFile.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/model/Bits.h"

namespace game {

Entity TestSystem::AddTestEntity() {
  return GetWorld().Create<TestComponent>();
}

void TestSystem::SetTestValueOnEntity(Entity entity) {
  constexpr int32_t Without = 4;
  const bool hasOther = GetWorld().Has<AnotherTestComponent>(entity);
  GetWorld().Set(entity,
                 TestComponent{hasOther ? GetWorld().Get<AnotherTestComponent>(entity).AnotherTestValue : Without});
}

void TestSystem::SetTestValueOnEntities() {
  for (const Entity entity : GetWorld().Entities(engine::With<TestComponent>())) SetTestValueOnEntity(entity);
}

void TestEnumFlagsSystem::CreateTestEntities() {
  for (const TestEnum flags : {TestEnum::VAL1, TestEnum::BOTH}) {
    GetWorld().Set(GetWorld().Create<TestEnumFlagsComponent>(), TestEnumFlagsComponent{flags});
  }
}

std::string TestEnumFlagsSystem::Describe() const {
  std::string text;
  for (const Entity entity : GetWorld().Entities(engine::With<TestEnumFlagsComponent>())) {
    const TestEnum flags = GetWorld().Get<TestEnumFlagsComponent>(entity).TestEnum;
    const std::string_view names = flags == TestEnum::BOTH ? "VAL1, VAL2" : NameOf(flags);
    for (const TestEnum flag : {TestEnum::VAL1, TestEnum::VAL2}) {
      if (Includes(flags, flag)) text += fmt::format("{}: {}: {}\n", NameOf(flag), entity.Index, names);
    }
  }
  return text;
}

Entity TestContainerSystem::CreateBuffer() {
  const Entity numbers = GetWorld().Create();
  auto buffer = GetWorld().AddBuffer<TestBufferElement>(numbers);
  for (int32_t value = 0; value < 10; ++value) buffer.Add({value});
  const Entity pointer = GetWorld().Create<TestContainerPointer>();
  GetWorld().Set(pointer, TestContainerPointer{numbers});
  return pointer;
}

WorldExamples::WorldExamples() {
  using engine::ComponentTypes;
  ComponentTypes::Component<TestComponent>("TestComponent");
  ComponentTypes::Component<AnotherTestComponent>("AnotherTestComponent");
  ComponentTypes::Component<TestEnumFlagsComponent>("TestEnumFlagsComponent");
  ComponentTypes::BufferElement<TestBufferElement>("TestBufferElement");
  ComponentTypes::Component<TestContainerPointer>("TestContainerPointer");
  start();
}

void WorldExamples::start() {
  world = std::make_unique<engine::World>("Model World");
  addEntities();
}

std::string WorldExamples::addEntities() {
  lastEntity = world->GetSystem<TestSystem>().AddTestEntity();
  world->GetSystem<TestEnumFlagsSystem>().CreateTestEntities();
  return fmt::format("{} entities\n", world->EntityCount());
}

const std::vector<Key<WorldExamples>>& WorldExamples::Keys() {
  static const std::vector<Key<WorldExamples>> keys{
      {'C', "begins a new world",
       [](auto& examples) {
         examples.start();
         return std::string("New World\n");
       }},
      {'A', "adds entities", [](auto& examples) { return examples.addEntities(); }},
      {'V', "gives the last one a value, and tells all flags",
       [](auto& examples) {
         auto& world = examples.World();
         world.template GetSystem<TestSystem>().SetTestValueOnEntity(examples.lastEntity);
         return fmt::format("TestValue: {}\n{}", world.template Get<TestComponent>(examples.lastEntity).TestValue,
                            world.template GetSystem<TestEnumFlagsSystem>().Describe());
       }},
      {'B', "adds a buffer",
       [](auto& examples) {
         const Entity pointer = examples.World().template GetSystem<TestContainerSystem>().CreateBuffer();
         return fmt::format("Buffer: {}\n", pointer.Index);
       }},
      {'S', "saves the world",
       [](auto& examples) {
         examples.saved = engine::SaveWorld(examples.World());
         return fmt::format("Save World: {} bytes\n", examples.saved.size());
       }},
      {'L', "loads it",
       [](auto& examples) -> std::string {
         if (examples.saved.empty()) return "No world is saved\n";
         examples.world = engine::LoadWorld(examples.saved, "Model World");
         return "Load World\n";
       }},
  };
  return keys;
}

}  // namespace game
