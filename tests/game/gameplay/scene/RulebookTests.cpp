#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "tests/game/rules/Games.h"
#include "tests/game/shell/MenuTest.h"

namespace {

using namespace game;

struct RulebookInAGame : MenuTest {
  RulebookInAGame() : MenuTest(AddGameplayScene) {
    SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
        SaveDataHandler_core::Instance(),
        [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));
  }
};

TEST_F(RulebookInAGame, LeadsToItsCardsAndTilesAndBackIntoTheGame) {
  SceneLoader_core::Instance().LoadNewGame(NewGame(2, MapName::Hellas));
  while (SceneLoader_core::Instance().IsSceneLoading()) wait(0.05);
  scene.Find<MenuWindowsGameplayNavigator>()->Show(
      WindowToLoad::Rulebook,
      {{std::string(MainMenuWindowTemplate_core::RuleLocalizationKeyParamKey), std::string("LKey_Scoring Category")}});
  wait();
  auto& book = *scene.Find<RulebookWindow>();
  EXPECT_EQ(book.Chapter->TitleKey, "LKey_Scoring Category");
  EXPECT_EQ(openWindow(), "Rulebook ");

  book.ShowCards(RulebookCategory::CardsType::Base);
  wait();
  EXPECT_EQ(openWindow(), "RulebookCards ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "Rulebook ");
  EXPECT_EQ(book.Chapter->TitleKey, "LKey_Scoring Category") << "the reader comes back to his place";
  book.ShowForumTiles();
  wait();
  EXPECT_EQ(openWindow(), "RulebookForum ");
  press(SDL_SCANCODE_ESCAPE);
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "");
}

}  // namespace
