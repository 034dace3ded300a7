/*
 * Measures two costs of drawing without a window: filling a draw list with many elements, and
 * laying out a paragraph. The first benchmark prepares pictures and text beforehand and repeats
 * the steps from Begin to Finish; the second builds a new layout each time, with the same fonts.
 */
#include <benchmark/benchmark.h>

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Fonts.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/TextLayout.h"

namespace {

using namespace engine;

/// Draws 30 windows with 100 elements each: a frame, 59 pictures and 40 short texts, within a clip area.
void ThreeThousandElements(benchmark::State& state) {
  Pictures pictures;
  Fonts fonts;
  DrawList list(pictures);
  const glm::mat4 pixels = glm::ortho(0.f, 1920.f, 0.f, 1080.f);
  const TextLayout text(fonts, "25 coins", {}, {{0, 0}, {120, 30}});
  const Picture& panel = pictures.Find("panel");
  const Picture& coin = pictures.Find("ic_coin_small");
  size_t calls = 0;
  for (auto _ : state) {
    list.Begin({1920, 1080});
    for (int window = 0; window < 30; ++window) {
      list.BeginLayer(DrawList::Space::Screen, window, pixels);
      // The clip area below moves by the same offset. The last window starts at (1160, 580) and
      // ends at (1760, 980), still within the 1920 x 1080 screen.
      const glm::mat4 place = glm::translate(glm::mat4(1), {window * 40, window * 20, 0});
      list.PushClip({{window * 40, window * 20}, {600, 400}});
      list.AddSliced(panel, place, {{0, 0}, {600, 400}});
      for (int i = 0; i < 59; ++i) list.AddPicture(coin, place, {{i * 10, 20}, coin.Size});
      for (int i = 0; i < 40; ++i) list.AddText(text, place);
      list.PopClip();
    }
    // The count of the last iteration is reported; the iterations draw the same elements.
    calls = list.Finish().Calls.size();
  }
  state.counters["draw calls"] = static_cast<double>(calls);
}
BENCHMARK(ThreeThousandElements)->Unit(benchmark::kMillisecond);

void SettingAParagraph(benchmark::State& state) {
  Fonts fonts;
  const std::string text =
      "Take <b>two</b> bricks <icon=ic_good_brick_small> and sail along the coast to a city that has no house yet; "
      "then "
      "pay its price in goods and coins, and place a house of your colour there.";
  // DoNotOptimize keeps the compiler from dropping the unused layout.
  for (auto _ : state) benchmark::DoNotOptimize(TextLayout(fonts, text, {}, {{0, 0}, {400, 300}}));
}
BENCHMARK(SettingAParagraph)->Unit(benchmark::kMicrosecond);

}  // namespace
