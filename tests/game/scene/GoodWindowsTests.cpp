#include <gmock/gmock.h>

#include "engine/interface/Button.h"
#include "engine/storage/Log.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/goods/AddGoods.h"
#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/ChanceState.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

/// The player chooses goods in the windows of the game.
struct GoodWindows : testing::Test {
  RunningGame game;
  engine::LogCapture log;
  RandomPlayer chance{1};

  GoodWindows() {
    ChanceState::Chance = &chance;
    game.Open<ChanceAI>(GameOnBoard(NewGame(2)), [](engine::Node& node) {
      auto& states = node.Find<GameplayController>()->States;
      AddInputStates(states);
      AddChanceStates<GainGoodE, PayGoodsE, PayCoinsE, SelectGoodFromListToGainE>(states);
      AddGoods(AddGameScreen(node));
    });
  }
  ~GoodWindows() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

  template <typename Window>
  Window& open() {
    auto& window = *game.root->FindBelow<Window>(engine::Search::All);
    window.RequestOpening();
    game.scene.RunFrame(0.5);
    return window;
  }
  void ask(Entity action) {
    Ask(*game.model, action);
    game.controller->decideCurrentState();
    game.scene.RunFrame(0.5);
  }
  void click(engine::Node& goods, int index) {
    game.scene.RunFrame(0.5);
    engine::Send(goods.Child(index), &engine::SubmitHandler::OnSubmitted);
  }
};

TEST_F(GoodWindows, LetAsManyGoodsBeChosenAsAreWanted) {
  auto& window = open<GoodSelectionViewController>();
  std::vector<bool> complete;
  const auto all = window.OnAllGoodsSelected.Subscribe([&](const GoodsArray&) { complete.push_back(true); });
  const auto some = window.OnSelectedGoodsChanged.Subscribe([&](const GoodsArray&) { complete.push_back(false); });
  GoodSelection selection;
  selection.Offer = {0, 1, 0, 0, 0, 0, 2, 3, 0};
  selection.ExpectedCount = 2;
  window.SetupSelectionWindow(selection);
  ASSERT_EQ(window.Goods->ChildCount(), 3) << "a brick, two fish and one fish, but no salt";

  click(*window.Goods, 1);
  click(*window.Goods, 0);
  click(*window.Goods, 2);
  EXPECT_THAT(complete, ElementsAre(false, true)) << "the third one is refused";
  EXPECT_EQ(window.Progress->Text(), "Put a chosen good back to take another.");
  EXPECT_THAT(window.GetSelectedGoodsTypeWithQuantityList(),
              ElementsAre(GoodTypeWithQuantity{GoodType::BRICK, 1}, GoodTypeWithQuantity{GoodType::FISH, 2}));

  selection.ExpectedCount = 1;
  window.SetupSelectionWindow(selection);
  click(*window.Goods, 0);
  click(*window.Goods, 2);
  EXPECT_THAT(window.GetSelectedGoodsTypeWithQuantityList(), ElementsAre(GoodTypeWithQuantity{GoodType::FISH, 1}))
      << "another one takes the place of the first";
}

TEST_F(GoodWindows, LetOneGoodBeChosenThatThePlayerHas) {
  auto& window = open<SelectSingleGoodWindow>();
  window.SetupAsSelectGoodToPay({GoodType::BRICK, GoodType::WINE}, {0, 0, 0, 0, 1, 0, 0, 0, 0});
  click(*window.Goods, 0);
  EXPECT_EQ(window.CurrentSelectedGood(), GoodType::NONE);
  click(*window.Goods, 1);
  EXPECT_EQ(window.CurrentSelectedGood(), GoodType::WINE);
  click(*window.Goods, 1);
  EXPECT_EQ(window.CurrentSelectedGood(), GoodType::NONE);

  window.Setup({{GoodType::WINE, 1}, {GoodType::FISH, 2}}, ForumTileType::LinusPompeius);
  click(*window.Goods, 0);
  click(*window.Goods, 1);
  EXPECT_EQ(window.CurrentSelectedGood(), GoodType::FISH);
  EXPECT_EQ(window.GetSelectedGoodQuantity(), 2);
}

TEST_F(GoodWindows, AskForAGoodOfEveryOffer) {
  Stock(*game.model, 0, {}, 3);
  ask(game.model->GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
      0, {GoodType::WINE}, {}, PersonalityType::NoType));
  EXPECT_EQ(game.root->FindBelow<SelectSingleGoodWindow>(engine::Search::All)->State(), ViewState::OPENED);
}

TEST_F(GoodWindows, AskWhatIsKeptInAFullStorehouse) {
  Stock(*game.model, 0, {{GoodType::FOOD, 1}}, 2);
  ask(game.model->GetSystem<GainGoodSystem>().CreateGainGoodExpected(0, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}},
                                                                     PersonalityType::NoType, true));
  auto& window = *game.root->FindBelow<GoodSelectionViewController>(engine::Search::All);
  ASSERT_EQ(window.State(), ViewState::OPENED);
  click(*window.Goods, 2);
  game.panel->OnConfirmTurnClicked();
  EXPECT_THAT(GoodsOf(*game.model, 0), ElementsAre(GoodTypeWithQuantity{GoodType::FOOD, 1})) << "one place is left";
  game.scene.RunFrame(0.05);
  const auto scaleOf = [](const auto& text) { return text->GetNode().GetTransform().LocalScale().x; };
  EXPECT_GT(scaleOf(window.Progress), 1) << "the window says how many are missing";
  EXPECT_EQ(scaleOf(window.Header), 1) << "one press has one answer";
  // A refresh doesn't change the choice.
  game.controller->RefreshCurrentState();
  click(*window.Goods, 0);
  game.panel->OnConfirmTurnClicked();
  EXPECT_THAT(GoodsOf(*game.model, 0),
              UnorderedElementsAre(GoodTypeWithQuantity{GoodType::FOOD, 1}, GoodTypeWithQuantity{GoodType::BRICK, 1},
                                   GoodTypeWithQuantity{GoodType::WINE, 1}));
  game.scene.RunFrame(0.5);
  EXPECT_NE(window.State(), ViewState::OPENED);
}

TEST_F(GoodWindows, AskWhatPaysForAnyGood) {
  Stock(*game.model, 0, {{GoodType::FOOD, 1}, {GoodType::BRICK, 1}, {GoodType::WINE, 1}, {GoodType::SALT, 1}});
  ask(game.model->GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(0, {{GoodType::FOOD, 1}, {GoodType::ANY, 1}}));
  auto& window = *game.root->FindBelow<GoodSelectionViewController>(engine::Search::All);
  ASSERT_EQ(window.Goods->ChildCount(), 2) << "neither the food that is paid anyway, nor salt";
  click(*window.Goods, 1);
  game.panel->OnConfirmTurnClicked();
  EXPECT_THAT(GoodsOf(*game.model, 0),
              UnorderedElementsAre(GoodTypeWithQuantity{GoodType::BRICK, 1}, GoodTypeWithQuantity{GoodType::SALT, 1}));
}

}  // namespace
