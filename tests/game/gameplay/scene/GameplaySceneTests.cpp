#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "tests/game/rules/Games.h"
#include "tests/game/shell/MenuTest.h"

namespace {

using namespace game;

struct GameplaySceneTest : MenuTest {
  GameplaySceneTest()
      : MenuTest([](engine::Templates& templates) {
          AddGameplayScene(templates);
          AddPauseMenuTemplate(templates);
        }) {
    SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
        SaveDataHandler_core::Instance(),
        [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));
  }
  GameplayController* controller() const { return scene.Find<GameplayController>(); }
  void load() {
    while (SceneLoader_core::Instance().IsSceneLoading()) wait(0.05);
  }
};

TEST_F(GameplaySceneTest, OpensAGameThatCanBeLeftAndGoesOn) {
  SceneLoader_core::Instance().LoadNewGame(NewGame(2, MapName::Hellas));
  load();
  ASSERT_TRUE(controller());
  ASSERT_TRUE(controller()->gameModel());
  EXPECT_TRUE(controller()->gameModel()->IsGameInitlialized());
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_TRUE(PauseMenuWindow::Instance().IsVisbile());
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_FALSE(PauseMenuWindow::Instance().IsVisbile());

  controller()->ExitToMenu();
  load();
  EXPECT_FALSE(controller());
  SceneLoader_core::Instance().LoadAutosavedGame();
  load();
  ASSERT_TRUE(controller());
  EXPECT_EQ(controller()->gameModel()->MapName(), MapName::Hellas);
}

}  // namespace
