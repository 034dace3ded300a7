#include <gtest/gtest.h>

#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"
#include "tests/game/rules/goods/Stock.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace {

using namespace game;

struct Banner : engine::Component, IYourTurnWindow::StandIn {
  int32_t CalledPlayer = -1;
  bool Open(int player) override {
    CalledPlayer = player;
    return true;
  }
};

struct PartnersTurn : testing::Test {
  RunningGame game;
  RulesDataContainer rules = PlainRules();
  int32_t partner = -1;
  Banner* banner = nullptr;

  /// Opens a game in which the player's partner has played a card, and the player has already looked at it.
  void open(PersonalityType personality, const std::function<void(GameModel& model, int32_t player)>& play) {
    rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
    NewGameData data = NewGame(4, MapName::Italy, rules);
    for (auto& seat : data.PlayersData) seat.PlayerType = PlayerType::Human;
    auto model = GameOnBoard(data);
    RandomPlayer(1).PlayUntil(*model, [](const ReadableGame& game) { return game.Expects<SelectCardFromHandE>(-1); });
    const int32_t player = model->GetCurrentPlayerId();
    partner = model->GetSystem<PlayersSystem>().GetPartnersId(player);
    auto printed = model->World().GetBuffer<Personality>(
        model->GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(player).back());
    printed.Clear();
    printed.Add({personality});
    ASSERT_EQ(PlayPersonality(*model, personality), ActionStatus::OK);
    play(*model, player);
    ASSERT_EQ(model->MakeMove(ConfirmEndTurnA{}, player), ActionStatus::OK);
    auto& cities = model->GetSystem<CitiesSystem>();
    cities.BuildAHouse(cities.GetCitiesWihoutAHouseOfPlayerWithGivenGood(partner, GoodType::BRICK).front(), partner);
    Stock(*model, partner, {}, 8);
    game.Open<ChanceAI>(std::move(model), [this](engine::Node& node) {
      AddInputStates(node.Find<GameplayController>()->States);
      banner = &node.Add<Banner>();
    });
    ASSERT_EQ(game.model->GetCurrentPlayerId(), partner);
    hand().OnCardDetailsHidden();
    game.scene.RunFrame(0.1);
  }
  const IPlayersCardsPanel& hand() const { return game.root->Find<ViewControllersManager>()->PlayersCardsPanel(); }
};

TEST_F(PartnersTurn, EndsWithConfirmAlsoWhereTheCardDecidesAll) {
  open(PersonalityType::Mason, [](GameModel& model, int32_t player) {
    EXPECT_EQ(model.MakeMove(ProduceGoodInAllCitiesA{}, player), ActionStatus::OK);
    while (model.Expects<GainGoodE>(player)) {
      EXPECT_EQ(model.MakeMove(std::vector<GainGoodA>(), player, {.Skipped = true}), ActionStatus::OK);
    }
  });
  EXPECT_EQ(GoodsOf(*game.model, partner).size(), 1U);
  ASSERT_TRUE(game.model->Expects<ConfirmEndTurnE>(partner));
  game.panel->OnConfirmTurnClicked();
  EXPECT_NE(game.model->GetCurrentPlayerId(), partner);
}

TEST_F(PartnersTurn, CallsThePlayerOnlyToHideCards) {
  const auto skip = [](GameModel& model, int32_t player) {
    EXPECT_EQ(model.MakeMove(TriggerMoveColonistsA{}, player, {.Skipped = true}), ActionStatus::OK);
    EXPECT_EQ(model.MakeMove(std::vector<BuildHousesA>(), player, {.Skipped = true}), ActionStatus::OK);
  };
  rules.ruleVariantShowOpponentsCards = RuleVariantShowOpponentsCards::Enabled;
  open(PersonalityType::Architect, skip);
  EXPECT_EQ(banner->CalledPlayer, -1) << "the partner's large card would cover the banner";
  rules.ruleVariantShowOpponentsCards = RuleVariantShowOpponentsCards::Disabled;
  open(PersonalityType::Architect, skip);
  EXPECT_EQ(banner->CalledPlayer, partner);
}

TEST(PartnersCard, CountsNoColonistThatThePlayerGotBeforeIt) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const auto model = GameOnBoard(NewGame(4, MapName::Italy, rules));
  RandomPlayer(1).PlayUntil(*model, [](const ReadableGame& game) { return game.Expects<StartTurnAsAPartnerE>(-1); });
  const int32_t player = model->GetCurrentPlayerId();
  const Entity capital = model->GetSystem<CitiesSystem>().GetCapital();
  auto& purchases = model->GetSystem<BuyColonistSystem>();
  const Entity gift = purchases.CreateBuyColonistExpected(player, {capital}, PersonalityType::NoType, false);
  model->World().Add<FishMarketSourceTag>(gift);
  Ask(*model, gift);
  ASSERT_EQ(model->MakeMove(BuyColonistA{capital, ColonistType::LandColonist}, player), ActionStatus::OK);
  ASSERT_EQ(model->MakeMove(ConfirmBuyColonistA{}, player), ActionStatus::OK);
  EXPECT_EQ(purchases.GetLastBoughtColonists(true).size(), 1U);
  ASSERT_EQ(model->MakeMove(StartTurnAsAPartnerA{}, player), ActionStatus::OK);
  EXPECT_EQ(purchases.GetLastBoughtColonists(true).size(), 0U);
}

}  // namespace
