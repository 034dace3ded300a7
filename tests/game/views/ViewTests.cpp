#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/views/ViewStage.h"

using namespace game;

/// What a builder forgot is missed when the view lives.
TEST(ViewTests, EveryViewStandsInEachOfItsStates) {
  for (const Sample& sample : AllSamples()) {
    const engine::LogCapture log;
    ViewStage(sample).Settle();
    EXPECT_THAT(log.Errors(), testing::IsEmpty()) << sample.View << ": " << sample.Name;
  }
}
