#include <gtest/gtest.h>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/windows/IDiplomatCardSelectionController.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"

namespace {

using namespace game;

struct ChosenTile : engine::Component, IForumPanelViewController::StandIn {
  Entity Tile;
  Entity SelectedTile() const override { return Tile; }
  void ResetSelectedTile() override { Tile = {}; }
};

struct ShownHint : engine::Component, IHintController::StandIn {
  std::string Text;
  void Setup(const std::string& message, const std::string&) override { Text = message; }
  void Close() override { Text.clear(); }
};

struct CardsToCopy : IDiplomatCardSelectionController::StandIn {
  Entity Selected;
  void FillCardSlots(const std::vector<Entity>& cards, bool) override { Selected = cards.front(); }
  Entity CurrentSelectedCardEntity() const override { return Selected; }

protected:
  void OnCreated() override {}
};

/// The player has played a Mercator before, and owns two forum tiles.
struct HalfPlayedCard : testing::Test {
  RunningGame game;
  ChosenTile* tile = nullptr;
  ShownHint* hint = nullptr;
  CardsToCopy* toCopy = nullptr;
  int32_t player = -1;

  HalfPlayedCard() {
    NewGameData data = NewGame(2, MapName::Italy, PlainRules());
    for (auto& seat : data.PlayersData) seat.PlayerType = PlayerType::Human;
    data.RulesDataContainer->ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    auto model = GameOnBoard(data);
    player = model->GetCurrentPlayerId();
    // The player gets the tiles before the others are dealt, so that the deal can be undone.
    for (const auto type : {ForumTileType::Quintus, ForumTileType::Numerius}) {
      const Entity owned = model->ForumTilesSystem()->GetForumTileEntityWithType(type);
      model->World().Put(owned, ForumTileInHandTag{});
      model->World().Put(owned, PlayerID{player});
    }
    auto& cities = model->GetSystem<CitiesSystem>();
    cities.BuildAHouse(cities.GetConnectedCities(cities.GetCapital()).front(), player);
    RandomPlayer(1).PlayUntil(*model, [](const ReadableGame& game) { return game.Expects<SelectCardFromHandE>(-1); });
    Stock(*model, player, {}, 4);
    CoinsOf(*model, player) = 10;
    Discard(*model, player, PersonalityType::Mercator3);
    game.Open<ChanceAI>(std::move(model), [this](engine::Node& node) {
      tile = &node.Add<ChosenTile>();
      hint = &node.Add<ShownHint>();
      toCopy = &node.Add<CardsToCopy>();
      AddInputStates(node.Find<GameplayController>()->States);
    });
    game.scene.RunFrame(0.01);
  }
  void playCard(PersonalityType personality) {
    const Entity card = CardInHand(*game.model, player, PersonalityType::Architect);
    game.model->World().GetBuffer<Personality>(card)[0] = {personality};
    ASSERT_EQ(hand().OnCardPlayed(card), ActionStatus::OK);
  }
  const IPlayersCardsPanel& hand() const { return game.root->Find<ViewControllersManager>()->PlayersCardsPanel(); }
  void play(ForumTileType type) {
    tile->Tile = game.model->ForumTilesSystem()->GetForumTileEntityWithType(type);
    game.panel->OnConfirmTurnClicked();
    EXPECT_FALSE(tile->Tile);
  }
  void back() { game.panel->OnBackClicked(); }
  bool owns(ForumTileType type) const { return game.model->ForumTilesSystem()->HasPlayerTile(player, type); }
};

TEST_F(HalfPlayedCard, GoesOnAfterAForumTile) {
  ASSERT_NE(hint->Text, "");
  playCard(PersonalityType::Colonist);
  play(ForumTileType::Quintus);
  ASSERT_TRUE(game.model->Expects<BuyGoodFromForumTileE>(player));
  ASSERT_EQ(game.controller->MakeMove(BuyGoodFromForumTileA{GoodType::FOOD, 1}, player), ActionStatus::OK);
  game.controller->decideCurrentState();
  ASSERT_TRUE(game.model->Expects<SelectActionE>(player));
  EXPECT_EQ(hint->Text, "") << "the card has been played";
  EXPECT_EQ(hand().OnActionChoosen(0), ActionStatus::OK);
  EXPECT_TRUE(game.model->Expects<BuyColonistE>(player));
}

TEST_F(HalfPlayedCard, AsksForACardAgainWhenItHasReturned) {
  const std::string question = hint->Text;
  playCard(PersonalityType::Colonist);
  ASSERT_EQ(hint->Text, "");
  hand().RequestUndo();
  EXPECT_EQ(hint->Text, question) << "after Back";

  ASSERT_EQ(hand().OnCardPlayed(CardInHand(*game.model, player, PersonalityType::Colonist)), ActionStatus::OK);
  hand().RequestUndoUntilSelectCardFromHandE();
  EXPECT_EQ(hint->Text, question) << "after the card was dropped in the hand";
}

TEST_F(HalfPlayedCard, KeepsTheCardThatADiplomatCopiesWhenItIsDecidedAnewWhatComesNext) {
  Discard(*game.model, 1 - player, PersonalityType::Architect);
  playCard(PersonalityType::Diplomat);
  game.controller->decideCurrentState();
  ASSERT_TRUE(toCopy->Selected);
  toCopy->Selected = CardInHand(*game.model, player, PersonalityType::Tribune);
  const Entity selected = toCopy->Selected;
  game.controller->decideCurrentState();
  EXPECT_EQ(toCopy->Selected, selected);
}

TEST_F(HalfPlayedCard, StaysPlayedWhenAForumTileIsTakenBack) {
  playCard(PersonalityType::Colonist);
  const int32_t coins = CoinsOf(*game.model, player);
  play(ForumTileType::Numerius);
  ASSERT_GT(CoinsOf(*game.model, player), coins);
  ASSERT_FALSE(owns(ForumTileType::Numerius));
  back();
  EXPECT_TRUE(owns(ForumTileType::Numerius));
  EXPECT_EQ(CoinsOf(*game.model, player), coins);
  EXPECT_TRUE(game.model->Expects<SelectActionE>(player));
  back();
  EXPECT_TRUE(game.model->Expects<SelectCardFromHandE>(player));
}

TEST_F(HalfPlayedCard, OffersAtOnceWhatTheRepeatedCardCanDoButNoSkip) {
  game.model->World().GetBuffer<Personality>(game.model->GetLastPlayedCard(player))[0] = {PersonalityType::Prefect};
  playCard(PersonalityType::Magister);
  ASSERT_TRUE(game.model->Expects<SelectActionE>(player));
  EXPECT_EQ(game.controller->currentState()->ShouldSkipButtonBeVisible(), ButtonInteractableResult::FALSE);
}

TEST_F(HalfPlayedCard, GoesBackTogetherWithTheCardThatItRepeats) {
  playCard(PersonalityType::Magister);
  game.controller->decideCurrentState();
  ASSERT_TRUE(game.model->Expects<TradeE>(player));
  back();
  EXPECT_TRUE(game.model->Expects<SelectCardFromHandE>(player)) << game.model->GetExpectedDebugString();
}

}  // namespace
