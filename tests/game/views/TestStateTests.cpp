#include "game/gameplay/ai/AIHelper.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/views/TestState.h"
#include "tests/game/gameplay/controller/RunningGame.h"

using namespace game;

/// Checks that the scene creates a test game if it is opened without one, as developers do.
TEST(TestStateTests, AnEmptyWindowOpensInATestGame) {
  RunningGame game;
  game.Open<AIHelper>(nullptr, [](engine::Node& root) {
    root.Find<GameplayController>()->States.Add<TestState, SelectCardFromHandE, ShowHintRuleE>();
    AddTestWindow(AddGameScreen(root));
  });
  EXPECT_EQ(GameModel::Instance()->MapName(), MapName::Germania);
  for (int frame = 0; frame < 100; ++frame) game.scene.RunFrame(0.05);
  EXPECT_EQ(game.scene.Find<TestWindow>()->State(), ViewState::OPENED);
}
