#include <gtest/gtest.h>

#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/goods/TradeSystem.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/ChanceState.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;

struct TradeWindow : ITradeController::StandIn {
  GoodType Good = GoodType::NONE;
  int32_t Count = 0;
  TradeActionType Direction = TradeActionType::NoType;

  ViewState State() const override { return ViewState::OPENED; }
  GoodType CurrentSelectedGood() const override { return Good; }
  int32_t CurrentGoodCount() const override { return Count; }
  TradeActionType TradeType() const override { return Direction; }
  void SetTradeState() override { Direction = TradeActionType::NoType; }
  void ResetValues() override { Good = GoodType::NONE; }

protected:
  /// Does nothing, because the window needs no views here.
  void OnCreated() override {}
};

/// A player with bricks who has several trades to make.
struct TradeStates : testing::Test {
  RunningGame game;
  TradeWindow* window = nullptr;
  RandomPlayer chance{1};
  int32_t player = -1;

  void expectTrades(int count, ForumTileType tile) {
    ChanceState::Chance = &chance;
    NewGameData data = NewGame(2);
    for (auto& seat : data.PlayersData) seat.PlayerType = PlayerType::Human;
    auto model = GameOnBoard(data);
    player = model->GetCurrentPlayerId();
    Stock(*model, player, {{GoodType::BRICK, 4}});
    CoinsOf(*model, player) = 0;
    for (int i = 0; i < count; ++i) {
      const Entity trade = model->GetSystem<TradeSystem>().CreateTradeExpected(player, -1, PersonalityType::Mercator3,
                                                                               TradeActionType::All, true);
      if (tile != ForumTileType::NoType) model->World().Put(trade, ForumTileSource{tile});
      Ask(*model, trade);
    }
    game.Open<ChanceAI>(std::move(model), [&](engine::Node& node) {
      window = &node.AddChild("Trade").Add<TradeWindow>();
      auto& states = node.Find<GameplayController>()->States;
      AddInputStates(states);
      AddChanceStates<TradeE, BuyE, SellE>(states);
    });
  }
  int tradesLeft() const {
    return static_cast<int>(game.model->GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<TradeE>(player).size());
  }
  /// Confirms the trade and pays for it.
  void confirmTrade() {
    do {
      game.panel->OnConfirmTurnClicked();
      game.scene.RunFrame(0.01);
    } while (!game.model->HasComponent<TradeE>(game.model->GetExpected(player)));
  }
};

TEST_F(TradeStates, MakeAsManyTradesOfTheTileSextusAsThePlayerAskedFor) {
  expectTrades(6, ForumTileType::Sextus);
  window->Good = GoodType::BRICK;
  window->Count = 3;
  window->Direction = TradeActionType::Sell;
  confirmTrade();
  EXPECT_EQ(tradesLeft(), 3);
  EXPECT_EQ(CoinsOf(*game.model, player), 9);
  EXPECT_EQ(GoodsOf(*game.model, player), (Goods{{GoodType::BRICK, 1}}));
  // No choice of the finished trade is left for the next one.
  game.controller->decideCurrentState();
  game.controller->RefreshCurrentState();
  EXPECT_EQ(tradesLeft(), 3);
}

TEST_F(TradeStates, GiveUpAllTradesWithOneSkip) {
  expectTrades(2, ForumTileType::NoType);
  window->Good = GoodType::BRICK;
  window->Direction = TradeActionType::Buy;
  game.panel->OnSkipClicked();
  EXPECT_EQ(tradesLeft(), 2) << "a direction is chosen";
  game.panel->OnBackClicked();
  game.panel->OnSkipClicked();
  EXPECT_EQ(tradesLeft(), 0);
}

}  // namespace
