/*
 * Times frames of the running game in a hidden window: a travelling camera, the opening of the
 * board, a still screen and a scrolled log. Each benchmark opens its window first and then a stage
 * on one of the named samples. Frames advance by a fixed step of 1/60, so what is shown depends on
 * the number of frames and not on the speed of the machine.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <fstream>

#include "engine/graphics/Window.h"
#include "engine/interface/ScrollView.h"
#include "engine/storage/Heap.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/views/ViewStage.h"

using namespace game;

namespace {

/// A memory figure of the process from /proc/self/status, in megabytes. It includes what drawing needs.
double megabytes(const std::string& field) {
  std::ifstream status("/proc/self/status");
  std::string word;
  // Skips word by word to the label, which has to include its colon. Without a match the stream
  // runs out, the next read fails and the result is 0.
  while (status >> word && word != field) {
  }
  double kilobytes = 0;
  status >> kilobytes;
  return kilobytes / 1024;
}

// Builds the samples at the first call and keeps them until the process ends, so the returned
// reference stays valid. The name must match exactly.
const Sample& sampleOf(std::string_view name) {
  static const auto samples = AllSamples();
  return *std::ranges::find(samples, name, &Sample::Name);
}

ViewStage stageOf(std::string_view sample, engine::Window& window) {
  return ViewStage(sampleOf(sample), Language::English, &window);
}

/// Moves the camera over the whole board of a running game, near and far, with all panels open.
void TravelsOverTheBoard(benchmark::State& state) {
  engine::SpareMemory();
  const glm::ivec2 size(state.range(0), state.range(1));
  engine::Window window({.Size = size, .WaitsForScreen = false, .Hidden = true});
  ViewStage stage = stageOf("A player's turn", window);
  stage.Settle();
  auto* camera = stage.Scene().Find<CameraControllerBase_core>();
  int frame = 0;
  for (auto _ : state) {
    const auto part = static_cast<float>(frame++) / 60;
    const glm::vec2 middle = glm::vec2(size) * 0.5f;
    camera->BeginPinch(middle, middle + 100.f);
    // Each frame begins a new pinch. The fingers start 100 pixels apart on both axes and end 99 to
    // 101 apart, so a single frame changes their distance by 1% at most, and the cosine turns the
    // direction in time.
    camera->Pinch(middle, middle + 100.f + std::cos(part));
    camera->Drag(middle, middle + glm::vec2(std::sin(part * 0.7f), std::cos(part * 0.4f)) * 12.f);
    stage.Scene().RunFrame(1.0 / 60);
  }
  state.counters["frames"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
  // The first figure is the memory held now, the second the peak since the process began, which
  // earlier benchmarks may have set.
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

/// Measures the time from the end of the new-game windows until the whole screen is drawn sharply.
void OpensTheBoard(benchmark::State& state) {
  engine::Window window({.Size = {1280, 720}, .WaitsForScreen = false, .Hidden = true});
  Sample firstTurn = sampleOf("A player's turn");
  firstTurn.Game->Round = 0;
  firstTurn.Show = {};
  for (auto _ : state) {
    // The stage is built and destroyed inside the loop and so is part of the time, while the
    // window is shared by all iterations.
    ViewStage stage(firstTurn, Language::English, &window);
    stage.Scene().Find<PaintedBoard>()->Finish();
    stage.Scene().RunFrame(1.0 / 60);
  }
}
BENCHMARK(OpensTheBoard)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(5);

/// Measures the time of a frame in which nothing moves.
void RestsOverTheBoard(benchmark::State& state) {
  engine::Window window({.Size = {1280, 720}, .WaitsForScreen = false, .Hidden = true});
  ViewStage stage = stageOf("A player's turn", window);
  stage.Settle();
  for (auto _ : state) stage.Scene().RunFrame(1.0 / 60);
}
BENCHMARK(RestsOverTheBoard)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->MinTime(3);

/// Scrolls through the log of a whole game.
void ScrollsThroughTheLog(benchmark::State& state) {
  engine::Window window({.Size = {1280, 720}, .WaitsForScreen = false, .Hidden = true});
  ViewStage stage = stageOf("A long game", window);
  stage.Settle();
  auto* log = stage.Scene().Find<engine::ScrollView>();
  float way = 0;
  for (auto _ : state) {
    // The position swings between 0 and 1, from one end to the other and back in about 628 frames
    // (2 * pi / 0.01).
    log->SetNormalizedPosition(engine::Vertical, 0.5f + 0.5f * std::sin(way += 0.01f));
    stage.Scene().RunFrame(1.0 / 60);
  }
}
BENCHMARK(ScrollsThroughTheLog)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(3);

}  // namespace
