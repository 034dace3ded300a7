/*
 * Times copying, querying and saving of a world with 12,000 entities. The component types are
 * registered before the world is created, and each benchmark builds its own world ahead of its
 * loop.
 */
#include <benchmark/benchmark.h>

#include "engine/world/World.h"
#include "engine/world/WorldFile.h"

namespace {

using namespace engine;

// The number only makes the types differ, so one layout serves as four components.
template <int Number>
struct Value {
  int32_t A, B;
};
struct Rare {};

/// A world as large as that of a long game: 12,000 entities with 4 components each. 50 of them also have a rare
/// component.
std::unique_ptr<World> longGame() {
  ComponentTypes::Component<Value<0>>("Benchmark.Value0");
  ComponentTypes::Component<Value<1>>("Benchmark.Value1");
  ComponentTypes::Component<Value<2>>("Benchmark.Value2");
  ComponentTypes::BufferElement<Value<3>>("Benchmark.Value3");
  ComponentTypes::Component<Rare>("Benchmark.Rare");
  auto world = std::make_unique<World>("benchmark");
  for (int32_t i = 0; i < 12'000; ++i) {
    const Entity entity = world->Create<Value<0>, Value<1>, Value<2>, Value<3>>();
    world->GetBuffer<Value<3>>(entity).Add({i, i});
    // Holds for 0, 240, 480 and so on up to 11,760, which makes 12,000 / 240 = 50 entities.
    if (i % 240 == 0) world->Add<Rare>(entity);
  }
  return world;
}

void FiveCopies(benchmark::State& state) {
  const auto world = longGame();
  for (auto _ : state) {
    for (int i = 0; i < 5; ++i) benchmark::DoNotOptimize(world->Copy("copy"));
  }
}
BENCHMARK(FiveCopies)->Unit(benchmark::kMillisecond);

void QueryOfFiftyHolders(benchmark::State& state) {
  const auto world = longGame();
  // All 12,000 entities have the Value of number 0, so the rare component alone narrows the answer
  // to 50.
  for (auto _ : state) benchmark::DoNotOptimize(world->Entities(With<Rare, Value<0>>()));
}
BENCHMARK(QueryOfFiftyHolders)->Unit(benchmark::kMicrosecond);

void SaveAndLoad(benchmark::State& state) {
  const auto world = longGame();
  for (auto _ : state) benchmark::DoNotOptimize(LoadWorld(SaveWorld(*world), "loaded"));
}
BENCHMARK(SaveAndLoad)->Unit(benchmark::kMillisecond);

}  // namespace
