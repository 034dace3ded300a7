#include "game/gameplay/panels/hints/AddHintBar.h"
#include "game/gameplay/panels/hints/HintController.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

struct HintBarTest : engine::CanvasTest {};

TEST_F(HintBarTest, LeavesItsWarningBehindWhenItCloses) {
  canvas->GetNode().AddChild("screen", &AddHintBar);
  scene.RunFrame(0.05);
  auto& hint = *scene.Find<HintController>();
  const auto& warning = hint.Animations->WarningText->GetNode();
  hint.Setup("Choose cities for your houses.", "");
  hint.Show();
  hint.ShowWarning("You cannot pay for this house.");
  wait(1);
  ASSERT_TRUE(warning.IsActive());
  hint.Setup("Confirm your houses.", "");
  EXPECT_FALSE(warning.IsActive()) << "the player has done something else since";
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
