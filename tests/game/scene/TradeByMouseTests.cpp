#include "game/gameplay/cards/hand/CardContainer.h"
#include "game/gameplay/cards/hand/CardDetailsPanel.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/trade/BuyStartingGoodsWindow.h"
#include "game/gameplay/goods/trade/SellGoodsFromExpectedGainGoodsController.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/rules/goods/BuyStartingGoodsSystem.h"
#include "game/rules/goods/ExchangeGoodsSystem.h"
#include "game/rules/goods/SellOrKeepGoodSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"
#include "tests/game/rules/NewGames.h"
#include "tests/game/rules/goods/Stock.h"
#include "tests/game/scene/GameSceneTest.h"

namespace {

using namespace game;

/// A player who trades, in the real scene of a game.
struct TradeByMouse : GameSceneTest {
  TradeByMouse() {
    openForFirstPlayer(NewGame(2));
    CoinsOf(model(), 0) = 20;
  }

  /// Lets the game expect these actions. The last one is expected first.
  void expect(const std::vector<Entity>& actions) {
    for (const Entity action : actions) Ask(model(), action);
    scene.Find<GameplayController>()->decideCurrentState();
    wait(1);
  }

  TradeController& window() const { return *scene.Find<TradeController>(engine::Search::All); }
  engine::Node& main(const char* button) const {
    auto& panel = *scene.Find<CurrentPlayerPanelController>();
    return std::string_view(button) == "Confirm" ? panel.Confirm->GetNode() : panel.Back->GetNode();
  }
  engine::Node& skip() const { return scene.Find<CurrentPlayerPanelController>()->Skip->GetNode(); }
  GoodToggle& good(GoodType type) const {
    return **std::ranges::find(window().Goods, type, [](const auto& toggle) { return toggle->Good(); });
  }
};

TEST_F(TradeByMouse, SellsAndBuysWhatThePlayerClicksOn) {
  Stock(model(), 0, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}}, 5);
  const auto trade = [] {
    return model().GetSystem<TradeSystem>().CreateTradeExpected(0, -1, PersonalityType::Mercator3, TradeActionType::All,
                                                                true);
  };
  expect({trade(), trade()});
  ASSERT_EQ(window().State(), ViewState::OPENED);
  clickOn(good(GoodType::BRICK).GetNode());
  EXPECT_EQ(window().TradeType(), TradeActionType::NoType);
  EXPECT_TRUE(skip().IsActive());
  clickOn(main("Confirm"));
  EXPECT_EQ(window().CurrentSelectedGood(), GoodType::BRICK) << "he has not said whether he sells or buys";
  clickOn(window().BuyButton->GetNode());
  EXPECT_EQ(window().TradeType(), TradeActionType::Buy);
  EXPECT_FALSE(window().Buttons->IsActive());
  EXPECT_FALSE(skip().IsActive());
  // Back changes nothing in the game.
  clickOn(main("Back"));
  EXPECT_EQ(window().TradeType(), TradeActionType::NoType);
  clickOn(window().SellButton->GetNode());
  EXPECT_EQ(window().CurrentGoodCount(), 1);
  clickOn(window().PlusButton->GetNode());
  clickOn(window().MinusButton->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(CoinsOf(model(), 0), 23);
  EXPECT_EQ(GoodsOf(model(), 0), (Goods{{GoodType::WINE, 1}, {GoodType::BRICK, 1}}));

  // The second trade is about another good.
  EXPECT_EQ(window().Header->GetText(), "Trade 2/2");
  clickOn(good(GoodType::BRICK).GetNode());
  EXPECT_EQ(window().CurrentSelectedGood(), GoodType::NONE);
  EXPECT_EQ(window().Instruction->GetText(), "You have already traded this good. Choose another one.");
  clickOn(good(GoodType::CLOTH).GetNode());
  clickOn(window().SellButton->GetNode());
  EXPECT_EQ(window().Instruction->GetText(), "You have none of this good.");
  clickOn(window().BuyButton->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(CoinsOf(model(), 0), 16);
  EXPECT_NE(window().State(), ViewState::OPENED);
}

TEST_F(TradeByMouse, PlaysAWholeMercator) {
  Stock(model(), 0, {{GoodType::BRICK, 3}}, 5);
  for (const auto* stack : scene.FindAll<CardContainer>()) {
    const auto& card = stack->FirstCardView();
    if (card.Shown().Personalities.front().PersonalityType == PersonalityType::Mercator3) {
      clickOn(card.GetNode(), {0.5f, 0.9f});
    }
  }
  clickOn(scene.Find<CardDetailsPanel>()->Play->GetNode());
  clickOn(good(GoodType::BRICK).GetNode());
  clickOn(window().SellButton->GetNode());
  for (int i = 0; i < 2; ++i) clickOn(window().PlusButton->GetNode());
  clickOn(main("Confirm"));
  clickOn(good(GoodType::FOOD).GetNode());
  clickOn(window().BuyButton->GetNode());
  for (int i = 0; i < 9; ++i) clickOn(window().PlusButton->GetNode());
  EXPECT_EQ(window().Instruction->GetText(), "Too little space in your storehouse");
  while (window().CurrentGoodCount() > 2) clickOn(window().MinusButton->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(GoodsOf(model(), 0), (Goods{{GoodType::FOOD, 2}}));
  EXPECT_TRUE(model().HasComponent<ConfirmEndTurnE>(model().GetExpected(0)));
}

TEST_F(TradeByMouse, IsPlayedWithKeysToo) {
  Stock(model(), 0, {{GoodType::BRICK, 1}, {GoodType::FOOD, 3}}, 5);
  expect({model().GetSystem<TradeSystem>().CreateTradeExpected(0, -1, PersonalityType::Mercator3, TradeActionType::All,
                                                               true)});
  const auto strikeAll = [this](std::initializer_list<SDL_Scancode> keys) {
    for (const SDL_Scancode key : keys) {
      strike(key);
      wait(0.2);
    }
  };
  // The first key only shows the selection.
  strikeAll({SDL_SCANCODE_RIGHT, SDL_SCANCODE_RIGHT, SDL_SCANCODE_RETURN});
  EXPECT_EQ(window().CurrentSelectedGood(), GoodType::FOOD);
  // The selection goes on to the button for buying, and from there to that for more goods.
  strikeAll({SDL_SCANCODE_RETURN, SDL_SCANCODE_RETURN});
  EXPECT_EQ(window().TradeType(), TradeActionType::Buy);
  EXPECT_EQ(window().CurrentGoodCount(), 2);
  strikeAll({SDL_SCANCODE_LEFT, SDL_SCANCODE_RETURN, SDL_SCANCODE_RETURN});
  EXPECT_EQ(window().CurrentGoodCount(), 1);
  EXPECT_EQ(window().Instruction->GetText(), "Trade at least one good.");

  window().SetPrevouslyTradedGoods({GoodType::BRICK});
  window().SelectDefaultSelectable();
  wait(0.5);
  EXPECT_EQ(PadlinkDozezInputManager::Instance().CurrentSelectedComponent()->GetNode().Find<GoodToggle>(),
            &good(GoodType::FOOD))
      << "what was traded isn't selected first";
  strikeAll({SDL_SCANCODE_LEFT, SDL_SCANCODE_RETURN});
  EXPECT_EQ(window().Instruction->GetText(), "You have already traded this good. Choose another one.");
}

TEST_F(TradeByMouse, ExchangesChosenGoodsForSalt) {
  Stock(model(), 0, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}});
  const Entity exchange =
      model().GetSystem<ExchangeGoodsSystem>().CreateExchangeGoodsExpected(0, GoodType::SALT, GoodType::ANY, 2);
  model().World().Put(exchange, ForumTileSource{ForumTileType::Augustus});
  expect({exchange});
  auto& selection = *scene.Find<GoodSelectionViewController>(engine::Search::All);
  ASSERT_EQ(selection.State(), ViewState::OPENED);
  const auto offer = selection.Goods->FindAllBelow<GoodToggle>();
  ASSERT_EQ(offer.size(), 3);
  clickOn(offer.front()->GetNode());
  clickOn(offer.back()->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(GoodsOf(model(), 0), (Goods{{GoodType::BRICK, 1}, {GoodType::SALT, 2}}));
  EXPECT_NE(selection.State(), ViewState::OPENED);
}

TEST_F(TradeByMouse, BuysStartingGoodsAndSellsWhatItIsOffered) {
  Stock(model(), 0, {}, 5);
  auto& sales = model().GetSystem<SellOrKeepGoodSystem>();
  expect({sales.CreateSellOrKeepGoodExpected(0, {}, {GoodType::FISH, 2}),
          model().GetSystem<BuyStartingGoodsSystem>().CreateBuyStartingGoodsExpected(0)});
  const auto& start = *scene.Find<BuyStartingGoodsWindow>(engine::Search::All);
  ASSERT_EQ(start.State(), ViewState::OPENED);
  EXPECT_FALSE(scene.Find<GameplayController>()->ShouldCameraBeLocked())
      << "the player looks for cities that he can pay";
  for (const size_t good : {0, 0, 3}) clickOn(start.Offers[good].Available->GetNode());
  clickOn(start.Offers[0].Selected->GetNode());
  clickOn(main("Confirm"));
  EXPECT_EQ(CoinsOf(model(), 0), 20 - 3 - 6);

  const auto& sale = *scene.Find<SellGoodsFromExpectedGainGoodsController>(engine::Search::All);
  ASSERT_EQ(sale.State(), ViewState::OPENED);
  clickOn(sale.SellButton->GetNode());
  EXPECT_EQ(CoinsOf(model(), 0), 20 - 3 - 6 + 8);
  EXPECT_EQ(GoodsOf(model(), 0), (Goods{{GoodType::WINE, 1}, {GoodType::BRICK, 1}}));
}

}  // namespace
