/*
 * Times the layout, the collecting for drawing, the search for a hit and whole frames on a scene
 * with 600 rows, and the start of motions on plain pictures. FullScreen builds the scene and runs
 * a first frame before a loop begins. Most loops then change something in each iteration, so that
 * there is new work to do; RunsAStillFrame leaves everything alone to show the cost of idling.
 */
#include <benchmark/benchmark.h>

#include "engine/graphics/Pictures.h"
#include "engine/graphics/Stage.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Canvases.h"
#include "engine/interface/Label.h"
#include "engine/interface/Layout.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

/// A screen full of windows: 12 columns of 50 rows, each a background with two pictures and two texts.
struct FullScreen {
  // Must stay ahead of root, whose initializer uses it.
  Scene scene;
  Node& root = scene.AddRoot("canvas");
  std::vector<Label*> labels;

  FullScreen() {
    root.Add<Canvas>();
    spread(root.Add<HorizontalGroup>());
    for (int column = 0; column < 12; ++column) {
      Node& window = root.AddChild("window");
      spread(window.Add<VerticalGroup>());
      for (int row = 0; row < 50; ++row) {
        window.AddChild("row", [this](Node& node) { fillRow(node); });
      }
    }
    // The first frame happens here, outside of the measured loops.
    scene.RunFrame(0);
  }

  /// Lets the group give all of its room to its elements.
  static void spread(LineGroup& group) {
    for (const Axis axis : {Horizontal, Vertical}) group.SetSpreads(axis, true);
  }
  void fillRow(Node& row) {
    row.Add<PictureView>().SetColor({0.9f, 0.8f, 0.7f, 1});
    spread(row.Add<HorizontalGroup>());
    for (int index = 0; index < 2; ++index) {
      row.AddChild("icon").Add<PictureView>().SetPicture(&scene.Service<Pictures>().White());
      Node& text = row.AddChild("text");
      labels.push_back(&text.Add<Label>());
      labels.back()->SetText("Roma");
      labels.back()->Restyle([](TextStyle& style) { style.Size = 10; });
    }
  }
};

void LaysOutEverything(benchmark::State& state) {
  FullScreen screen;
  auto& layout = screen.scene.Service<Layout>();
  // Alternates between 1 and 0, as 1 - 0 = 1 and 1 - 1 = 0, so no iteration sets the padding that
  // is already there.
  float padding = 0;
  for (auto _ : state) {
    // A new padding changes the size of every element.
    screen.root.Find<HorizontalGroup>()->SetPadding({padding = 1 - padding, 0, 0, 0});
    layout.UpdateNow();
  }
}
BENCHMARK(LaysOutEverything)->Unit(benchmark::kMicrosecond);

void ResizesAndCollectsEverything(benchmark::State& state) {
  FullScreen screen;
  auto& stage = screen.scene.Service<Stage>();
  float padding = 0;
  for (auto _ : state) {
    screen.root.Find<HorizontalGroup>()->SetPadding({padding = 1 - padding, 0, 0, 0});
    screen.scene.Service<Layout>().UpdateNow();
    benchmark::DoNotOptimize(stage.Collect());
  }
}
BENCHMARK(ResizesAndCollectsEverything)->Unit(benchmark::kMicrosecond);

void LaysOutOneText(benchmark::State& state) {
  FullScreen screen;
  bool isLong = false;
  for (auto _ : state) {
    // Two texts in each of 50 rows make 100 for a window, so index 100 is the first text of the
    // second window. The text starts as Roma and the first iteration writes Ostia, so each one
    // brings a real change.
    screen.labels[100]->SetText((isLong = !isLong) ? "Ostia" : "Roma");
    screen.scene.RunFrame(0.016);
  }
}
BENCHMARK(LaysOutOneText)->Unit(benchmark::kMicrosecond);

void CollectsEverything(benchmark::State& state) {
  FullScreen screen;
  auto& stage = screen.scene.Service<Stage>();
  for (auto _ : state) {
    screen.scene.MarkChanged();
    benchmark::DoNotOptimize(stage.Collect());
  }
  // Tells the number of calls after the last iteration, not a sum over all of them.
  state.counters["draw calls"] = stage.Shown().Calls.size();
}
BENCHMARK(CollectsEverything)->Unit(benchmark::kMicrosecond);

void FindsTheHit(benchmark::State& state) {
  FullScreen screen;
  auto& canvases = screen.scene.Service<Canvases>();
  for (auto _ : state) {
    screen.scene.MarkChanged();
    benchmark::DoNotOptimize(canvases.HitAt({5, 715}));
  }
}
BENCHMARK(FindsTheHit)->Unit(benchmark::kMicrosecond);

void RunsAStillFrame(benchmark::State& state) {
  FullScreen screen;
  for (auto _ : state) screen.scene.RunFrame(0.016);
}
BENCHMARK(RunsAStillFrame)->Unit(benchmark::kMicrosecond);

/// Starts a fade on each element. The argument is the number of elements; each new motion replaces the previous one.
void BeginsMotions(benchmark::State& state) {
  Scene scene;
  std::vector<PictureView*> pictures;
  for (int64_t index = 0; index < state.range(0); ++index) pictures.push_back(&scene.AddRoot("").Add<PictureView>());
  for (auto _ : state) {
    // A motion lasts 1 and a frame advances by 0.016, so the previous motion is still under way
    // when the next one replaces it.
    for (PictureView* picture : pictures) Move(AlphaOf(*picture), 0, {.Duration = 1});
    scene.RunFrame(0.016);
  }
  // Makes the report give elements per second, so the runs with 1,000 and 10,000 elements can be
  // compared.
  state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(BeginsMotions)->Arg(1000)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace
