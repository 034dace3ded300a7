#include "game/gameplay/board/BoardView.h"
#include "game/gameplay/cards/bank/CardBankController.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/rules/model/State.h"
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
  /// A click with the mouse, at a place between the element's lower-left and upper-right corner.
  void clickOn(const engine::Element& element, const glm::vec2& at = {0.5f, 0.5f}) {
    const auto& place = element.GetRectangle();
    const glm::vec3 point(place.LocalRect().Min + place.Size() * at, 0);
    click(element.GetNode().FindAbove<engine::Canvas>()->ToScreen(place.PointToWorld(point)));
    wait();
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

TEST_F(GameplaySceneTest, ShowsTheBoardAgainAfterItWasDarkened) {
  SceneLoader_core::Instance().LoadNewGame(NewGame(2, MapName::Hellas));
  load();
  auto& board = *scene.Find<BoardView>();
  board.ShowDarkBackground(true);
  wait();
  board.ShowDarkBackground(false);
  wait();
  EXPECT_TRUE(board.Map->IsEnabled());
}

TEST_F(GameplaySceneTest, LetsThePlayerBuyACardWithTheMouse) {
  SceneLoader_core::Instance().LoadNewGame(NewGame(2, MapName::Hellas));
  load();
  auto& game = *controller()->gameModel();
  // The other one may have the first turn.
  while (game.GetCurrentPlayerId() != 0) wait(0.05);
  wait(3);
  const auto isExpected = [&](engine::ComponentType type) { return game.GetCurrentExpectedComponentType(0) == type; };
  const auto chooseSenator = [&] {
    for (const auto* stack : scene.FindAll<CardContainer>()) {
      const auto& card = stack->FirstCardView();
      if (card.Shown().Personalities.front().PersonalityType == PersonalityType::Senator) clickOn(card, {0.5f, 0.9f});
    }
  };
  chooseSenator();
  ASSERT_TRUE(scene.Find<PlayersCardsPanel>()->CurrentSelected());
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_FALSE(scene.Find<PlayersCardsPanel>()->CurrentSelected());
  chooseSenator();
  clickOn(*scene.Find<CardDetailsPanel>()->Play);
  ASSERT_TRUE(isExpected(engine::ComponentTypes::Of<BuyCardsFromBankE>()));

  auto& bank = *scene.Find<CardBankController>();
  for (const auto& slot : bank.Slots) {
    if (bank.GetSelectedCards().empty()) clickOn(*slot->Card);
  }
  ASSERT_FALSE(bank.GetSelectedCards().empty());
  const Entity card = bank.GetSelectedCards().front();
  clickOn(*scene.Find<CurrentPlayerPanelController>()->Confirm);
  EXPECT_TRUE(game.HasComponent<CardInHandTag>(card));
}

}  // namespace
