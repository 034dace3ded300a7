#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/workbench/AIGame.h"
#include "game/workbench/ModelExamples.h"
#include "game/workbench/ScoreTable.h"
#include "game/workbench/WorldExamples.h"
#include "tests/game/rules/Games.h"

using namespace game;
using testing::HasSubstr;

TEST(ModelExamplesTests, AGameGoesOnDecisionByDecision) {
  ModelExamples game;
  const auto press = [&](char key) { return Press(ModelExamples::Keys(), game, key); };
  EXPECT_THAT(press('r'), HasSubstr("There is nothing to undo"));
  for (int decision = 0; decision < 300; ++decision) {
    ASSERT_THAT(press(game.Model().GetExpectedPlayerId() == 9999 ? '\t' : ' '), HasSubstr("Action Status: OK"));
  }
  const std::string before = press('s');
  EXPECT_GT(game.Model().GetSystem<TimelineSystem>().GetRoundNumber(), 10) << "players go round in circles";
  EXPECT_THAT(press('c'), HasSubstr("Test move in "));
  EXPECT_EQ(press('s'), before) << "only the copy has changed";
  press('5');
  press(' ');
  press('6');
  EXPECT_EQ(press('s'), before);
}

TEST(WorldExamplesTests, ValuesFollowTheOtherComponent) {
  WorldExamples examples;
  engine::World& world = examples.World();
  auto& system = world.GetSystem<TestSystem>();
  const Entity both = system.AddTestEntity();
  world.Put(both, AnotherTestComponent{7});
  const Entity alone = system.AddTestEntity();
  system.SetTestValueOnEntities();
  EXPECT_EQ(world.Get<TestComponent>(both).TestValue, 7);
  EXPECT_EQ(world.Get<TestComponent>(alone).TestValue, 4);
}

/// Checks that AI players move differently if coins have another value for them. Otherwise, the tuner would measure
/// nothing.
TEST(TunerTests, AIPlayersHeedTheWorthOfACoin) {
  const engine::LogCapture thoughts;
  const auto play = [](int32_t worthOfCoin) {
    AIGame game({MapName::Italy, {PlayerType::AIHard, PlayerType::AIHard}, PlainRules(), 3, {worthOfCoin}});
    EXPECT_TRUE(game.Play(12)) << game.Error();
    EXPECT_EQ(game.Decisions().size(), 12u);
    return game.Moves();
  };
  EXPECT_NE(play(1000), play(70));
}

TEST(TunerTests, AValueThatIsNamedTwiceHasOneLine) {
  ScoreTable table({100, 0, 100});
  table.Add(100, {102, 95});
  table.Add(0, {1});
  table.Add(100, {88});
  EXPECT_EQ(table.ToCsv(), "100;95;102;95;88;\n0;1;1;\n");
}
