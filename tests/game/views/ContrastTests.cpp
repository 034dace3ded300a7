/*
 * Runs the search for pale texts over chosen views, one test for each pair of view and sample. A
 * pair is looked up among all samples, staged and settled, and then shown in a hidden window,
 * where no text may be reported.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "engine/graphics/Window.h"
#include "game/views/ViewStage.h"
#include "tests/game/views/Contrast.h"

using namespace game;

namespace {

struct ContrastTests : testing::TestWithParam<std::pair<const char*, const char*>> {};

}  // namespace

/// Checks the texts of one view. The views in the list below include every kind of button, tab, card and panel.
TEST_P(ContrastTests, TextsCanBeRead) {
  const auto [view, name] = GetParam();
  const auto samples = AllSamples();
  // Both parts must match, as a view can have several samples. The bindings are copied into
  // captures of their own, because not every compiler can capture them directly.
  const auto sample = std::ranges::find_if(
      samples, [view = view, name = name](const Sample& each) { return each.View == view && each.Name == name; });
  // Stops here if a pair names no sample, since the end can't be dereferenced below.
  ASSERT_NE(sample, samples.end());
  ViewStage stage(*sample);
  stage.Settle();
  engine::Window window({.Size = {1920, 1080}, .Hidden = true});
  EXPECT_THAT(PaleTexts(stage.Scene(), window), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(
    Views, ContrastTests,
    testing::Values(std::pair("Gallery/Controls", "While they are used"), std::pair("Game/Card bank", "A Senator buys"),
                    std::pair("Game/Forum", "A tile is taken"), std::pair("Game/Panels", "Partners pay together"),
                    std::pair("Game/Panels", "Provinces and an exchange"),
                    std::pair("Game/Scoring details", "With all modules"),
                    std::pair("Game/Trade", "Sells bricks and salt"),
                    std::pair("Game/Trade", "With tiles that change prices"), std::pair("Scenes/Menu", "LocalGame"),
                    std::pair("Scenes/Menu", "Online, lobby with 200 rooms"), std::pair("Scenes/Menu", "Modules"),
                    std::pair("Scenes/Menu", "Online, full room"), std::pair("Scenes/Menu", "Online, sign in"),
                    std::pair("Scenes/Menu", "Rulebook")));
