#include <gmock/gmock.h>

#include "engine/scene/Templates.h"
#include "engine/storage/Log.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/views/ViewStage.h"
#include "kit/views/KitViews.h"

using namespace game;

TEST(KitViewTests, EveryViewStandsInEachOfItsStates) {
  RegisterComponentTypes();
  engine::Templates templates;
  templates.Add("Scenes/Menu", [](engine::Node&) {});
  Samples samples(templates);
  AddKitSamples(samples);
  for (const Sample& sample : samples.All()) {
    const engine::LogCapture log;
    ViewStage(sample).Settle();
    EXPECT_THAT(log.Errors(), testing::IsEmpty()) << sample.View << ": " << sample.Name;
  }
}
