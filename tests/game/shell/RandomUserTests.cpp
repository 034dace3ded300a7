/*
 * Lets a random user act on the menu for 1000 frames, which is 50 seconds of the scene's time, and
 * then checks that Escape leads back without errors in the log.
 */
#include "engine/storage/Log.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/engine/interface/RandomUser.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;

TEST_F(MenuTest, EscapeLeadsHomeWhateverTheUserHasDone) {
  const engine::LogCapture log;
  engine::RandomUser user(scene, 20);
  for (int frame = 0; frame < 1000; ++frame) {
    user.Act();
    scene.RunFrame(0.05);
  }
  user.Rest();
  wait();
  const auto isHome = [&] { return openWindow() == "MainMenu " && !PopUpWindow::IsAnyPopupInstanceVisible(); };
  // One press may close just one window or popup, so several are allowed.
  for (int tries = 0; tries < 10 && !isHome(); ++tries) press(SDL_SCANCODE_ESCAPE);
  EXPECT_TRUE(isHome()) << openWindow();
  EXPECT_THAT(log.Errors(), testing::IsEmpty());
}
