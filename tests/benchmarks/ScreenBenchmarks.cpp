#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <fstream>

#include "engine/graphics/Window.h"
#include "engine/storage/Heap.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/views/ViewStage.h"

using namespace game;

namespace {

/// Of the whole program, what its drawing needs included.
double megabytes(const std::string& field) {
  std::ifstream status("/proc/self/status");
  std::string word;
  while (status >> word && word != field) {
  }
  double kilobytes = 0;
  status >> kilobytes;
  return kilobytes / 1024;
}

ViewStage runningGame(engine::Window& window) {
  static const auto samples = AllSamples();
  return ViewStage(*std::ranges::find(samples, "A player's turn", &Sample::Name), Language::English, &window);
}

/// Looks over the whole board of a running game, from near and from far, with all panels open.
void TravelsOverTheBoard(benchmark::State& state) {
  engine::ShareHeaps();
  const glm::ivec2 size(state.range(0), state.range(1));
  engine::Window window({.Size = size, .WaitsForScreen = false, .Hidden = true});
  ViewStage stage = runningGame(window);
  stage.Settle();
  auto* camera = stage.Scene().Find<CameraControllerBase_core>();
  int frame = 0;
  for (auto _ : state) {
    const auto part = static_cast<float>(frame++) / 60;
    const glm::vec2 middle = glm::vec2(size) * 0.5f;
    camera->Pinch(middle, middle + 100.f, middle + 100.f + std::cos(part));
    camera->Drag(middle, middle + glm::vec2(std::sin(part * 0.7f), std::cos(part * 0.4f)) * 12.f);
    stage.Scene().RunFrame(1.0 / 60);
  }
  state.counters["frames"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
  state.counters["MB"] = megabytes("VmRSS:");
  state.counters["MB at most"] = megabytes("VmHWM:");
}
BENCHMARK(TravelsOverTheBoard)
    ->Args({1280, 720})
    ->Args({1920, 1080})
    ->Args({3840, 2160})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->MinTime(10);

/// A frame in which the player thinks and nothing moves.
void RestsOverTheBoard(benchmark::State& state) {
  engine::Window window({.Size = {1280, 720}, .WaitsForScreen = false, .Hidden = true});
  ViewStage stage = runningGame(window);
  stage.Settle();
  for (auto _ : state) stage.Scene().RunFrame(1.0 / 60);
}
BENCHMARK(RestsOverTheBoard)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->MinTime(3);

}  // namespace
