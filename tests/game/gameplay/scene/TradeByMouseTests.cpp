#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "tests/game/rules/goods/Stock.h"
#include "tests/game/shell/MenuTest.h"

namespace {

using namespace game;

/// A Mercator's trades in the whole scene of a game.
struct TradeByMouse : MenuTest {
  TradeByMouse()
      : MenuTest([](engine::Templates& templates) {
          AddGameplayScene(templates);
          AddPauseMenuTemplate(templates);
        }) {
    SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
        SaveDataHandler_core::Instance(),
        [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));
    SceneLoader_core::Instance().LoadNewGame(NewGame(2));
    while (SceneLoader_core::Instance().IsSceneLoading()) wait(0.05);
    // The other one may have the first turn.
    while (model().GetCurrentPlayerId() != 0) wait(0.05);
    wait(4);
    Stock(model(), 0, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}}, 5);
    CoinsOf(model(), 0) = 20;
    auto& trades = model().GetSystem<TradeSystem>();
    for (int i = 0; i < 2; ++i) {
      Ask(model(), trades.CreateTradeExpected(0, -1, PersonalityType::Mercator3, TradeActionType::All, true));
    }
    scene.Find<GameplayController>()->decideCurrentState();
    wait(1);
  }

  static GameModel& model() { return *GameModel::Instance(); }
  TradeController& window() const { return *scene.Find<TradeController>(engine::Search::All); }
  engine::Node& main(const char* button) const {
    auto& panel = *scene.Find<CurrentPlayerPanelController>();
    return std::string_view(button) == "Confirm" ? panel.Confirm->GetNode() : panel.Back->GetNode();
  }
  void clickOn(engine::Node& node) {
    const auto& rectangle = engine::Rectangle::Of(node);
    click(glm::vec2(rectangle.PointToWorld({rectangle.LocalRect().Center(), 0})));
    wait(0.5);
  }
  GoodToggle& good(GoodType type) const {
    return **std::ranges::find(window().Goods, type, [](const auto& toggle) { return toggle->Good(); });
  }
};

TEST_F(TradeByMouse, SellsWhatThePlayerClicksOn) {
  ASSERT_EQ(window().State(), ViewState::OPENED);
  clickOn(good(GoodType::BRICK).GetNode());
  clickOn(window().SellButton->GetNode());
  clickOn(window().PlusButton->GetNode());
  EXPECT_EQ(window().CurrentGoodCount(), 2);
  // Back leads to the choice of a direction, and changes nothing in the game.
  clickOn(main("Back"));
  EXPECT_EQ(window().TradeType(), TradeActionType::NoType);
  clickOn(window().SellButton->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(CoinsOf(model(), 0), 23);
}

}  // namespace
