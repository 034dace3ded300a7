#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/panels/hints/AddHintBar.h"
#include "game/gameplay/panels/hints/HintController.h"
#include "game/rules/model/GameModel.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/game/rules/Games.h"

using namespace game;

struct HintBarTest : engine::CanvasTest {
  const GameModel model{NewGame(2), 7};
};

TEST_F(HintBarTest, LeavesItsWarningBehindWhenItCloses) {
  GameplayHelper::CreateGameplayHelper(model, canvas->GetNode().Add<ViewControllersManager>());
  canvas->GetNode().AddChild("screen", &AddHintBar);
  scene.RunFrame(0.05);
  auto& hint = *scene.Find<HintController>();
  const auto& warning = hint.Animations->WarningText->GetNode();
  hint.Setup("Choose cities for your houses.", "");
  hint.Show();
  hint.ShowWarning("You cannot pay for this house.");
  wait(1);
  ASSERT_TRUE(warning.IsActive());

  hint.Close();
  wait(1);
  hint.Setup("Play a card.", "");
  hint.Show();
  wait(1);
  EXPECT_FALSE(warning.IsActive());
}
