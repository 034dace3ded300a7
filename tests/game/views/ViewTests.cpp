#include <gmock/gmock.h>

#include <map>

#include "engine/storage/Log.h"
#include "game/views/ViewStage.h"

using namespace game;

namespace {

/// The views are split into parts, which run in parallel. Views of the same game are in the same part, because playing
/// it takes longest.
constexpr int Parts = 8;

int partOf(const Sample& sample) {
  static std::map<std::tuple<MapName, int32_t, int64_t, int32_t>, int> games;
  if (!sample.Game) return 0;
  const auto& game = *sample.Game;
  return games.try_emplace({game.Map, game.Seats, game.Rules, game.Seed}, games.size()).first->second % Parts;
}

struct ViewTests : testing::TestWithParam<int> {};

}  // namespace

/// Builds every view in each of its states, which finds fields that a builder forgot to set.
TEST_P(ViewTests, EveryViewStandsInEachOfItsStates) {
  for (const Sample& sample : AllSamples()) {
    if (partOf(sample) != GetParam()) continue;
    const engine::LogCapture log;
    ViewStage(sample).Settle();
    EXPECT_THAT(log.Errors(), testing::IsEmpty()) << sample.View << ": " << sample.Name;
  }
}

INSTANTIATE_TEST_SUITE_P(Part, ViewTests, testing::Range(0, Parts));
