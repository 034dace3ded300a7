#include <gtest/gtest.h>

#include <regex>

#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/gameplay/states/AddInputStates.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/services/texts/PictureInText.h"
#include "tests/game/gameplay/controller/ChanceAI.h"
#include "tests/game/gameplay/controller/RunningGame.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace {

using namespace game;

/// What stands at the goods: prices, and how many of them the player has.
const std::string UsualPrices = "3c | 2 | 4c | 5c | 6c | 1 | 7c";
const std::string OpenTrade = "Choose a good to buy or to sell. | " + UsualPrices + " | Sell | Buy";

/// A player who is about to play a card. He has 2 bricks, 1 wine, 5 fish and 30 coins.
struct TradeWindow : testing::Test {
  RunningGame game;
  std::unique_ptr<GameModel> model;
  int32_t player = -1;

  void begin(RuleVariantFishMarket market) {
    NewGameData data = NewGame(2, MapName::Italy, PlainRules());
    for (auto& seat : data.PlayersData) seat.PlayerType = PlayerType::Human;
    auto& rules = *data.RulesDataContainer;
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    rules.ruleVariantExtraForumTiles = RuleVariantExtraForumTiles::Enabled;
    rules.ruleVariantFishMarket = market;
    model = GameOnBoard(data);
    RandomPlayer(1).PlayUntil(
        *model, [](const ReadableGame& now) { return now.Expects<SelectCardFromHandE, MoveTokenOnFishMarketE>(-1); });
    player = model->GetCurrentPlayerId();
    Goods goods{{GoodType::BRICK, 2}, {GoodType::WINE, 1}};
    if (market != RuleVariantFishMarket::Disabled) goods.push_back({GoodType::FISH, 5});
    Stock(*model, player, goods, 4);
    CoinsOf(*model, player) = 30;
    for (const Entity tile : model->ForumTilesSystem()->GetPlayerForumTiles(player)) {
      model->World().Remove<PlayerID>(tile);
    }
  }
  Entity own(ForumTileType type) {
    const Entity tile = model->ForumTilesSystem()->GetForumTileEntityWithType(type);
    model->World().Remove<ForumTileInBank>(tile);
    model->World().Put(tile, ForumTileInHandTag{});
    model->World().Put(tile, PlayerID{player});
    return tile;
  }
  void play(PersonalityType card) { ASSERT_EQ(PlayPersonality(*model, card), ActionStatus::OK); }
  void play(ForumTileType tile) { ASSERT_EQ(model->MakeMove(PlayForumTileA{own(tile)}, player), ActionStatus::OK); }
  void playMercator() {
    play(PersonalityType::Mercator3);
    ASSERT_EQ(model->MakeMove(GainCoinsA{}, player), ActionStatus::OK);
  }

  /// All texts that are seen in the window. Icons are named in brackets, and "c" stands for the icon of coins.
  std::string read() {
    game.Open<ChanceAI>(std::move(model), [](engine::Node& node) {
      AddInputStates(node.Find<GameplayController>()->States);
      AddTradeWindow(AddGameScreen(node));
    });
    for (int frame = 0; frame < 5; ++frame) game.scene.RunFrame(0.3);
    const auto& window = *game.scene.Find<TradeController>(engine::Search::All);
    if (window.State() != ViewState::OPENED) return "closed: " + game.model->GetExpectedDebugString();
    std::string all;
    for (const auto* label : window.GetNode().FindAllBelow<engine::Label>()) {
      std::string text = std::regex_replace(label->Text(), std::regex(" " + std::string(CoinInText)), "c");
      text = std::regex_replace(text, std::regex("<icon=ic_([^>]*)>"), "[$1]");
      if (!text.empty() && label->Alpha() > 0) all += (all.empty() ? "" : " | ") + text;
    }
    return all;
  }
};

TEST_F(TradeWindow, SaysWhatEachTileAllows) {
  using enum ForumTileType;
  const struct {
    ForumTileType Tile;
    std::function<void()> Play;
    std::string Text;
  } cases[] = {
      {NoType, [&] { playMercator(); }, "Trade 1/2 | " + OpenTrade},
      {Quintus, [&] { play(Quintus); },
       "[action_playforum] Quintus | Buy up to 5 food for 2 coins each. | Buy 1 [good_food_small] for 2c"},
      {MinusDenarius, [&] { play(MinusDenarius); },
       "[action_playforum] Minus Denarius | Choose a good to sell. | 1c | 2 | 2c | 3c | 4c | 1 | 5c"},
      {AdventusArcadius, [&] { play(PersonalityType::Architect), play(AdventusArcadius); },
       "[action_playforum] Adventus Arcadius | Choose a good to buy. | " + UsualPrices},
      {Sextus, [&] { playMercator(), play(Sextus); },
       "[action_playforum] Sextus | You have 6 trades of a single good each. | Trades left: 6 of 6 | Confirm to go on "
       "trading. | " +
           OpenTrade},
      {ServiusMarcellus, [&] { own(ServiusMarcellus), playMercator(); }, "Trade 1/3 | " + OpenTrade},
      {GaiusMarcellus, [&] { own(GaiusMarcellus), playMercator(); },
       "Trade 1/2 | Choose a good to buy or to sell. ([storage_buy]/[storage_sell]) | 3/4c | 2 | 4/5c | 5/6c | 6/7c | "
       "1 "
       "| 7/8c | Sell | Buy"},
      {VitusMarcellus, [&] { own(VitusMarcellus), playMercator(); },
       "Trade 1/2 | Choose a good to buy or to sell. ([storage_buy]/[storage_sell]) | 3c | 2 | 4c | 5c | 6/8c | 1 | 7c "
       "| Sell | Buy"},
      {FaustusMarcellus, [&] { own(FaustusMarcellus), playMercator(); },
       "Trade 1/2 | Choose a good to buy or to sell. | 3c | 2 | First free | 4c | 5c | 6c | 1 | 7c | Sell | Buy"},
  };
  for (const auto& [tile, play, text] : cases) {
    begin(RuleVariantFishMarket::Disabled);
    play();
    EXPECT_EQ(read(), text) << NameOf(tile);
  }
}

TEST_F(TradeWindow, SaysWhatEachStandOfTheFishMarketAllows) {
  for (const auto market : {RuleVariantFishMarket::EnabledCaostal, RuleVariantFishMarket::EnabledMountainside}) {
    int stands = 0;
    begin(market);
    const auto& path = *model->GetSystem<FishMarketSystem>().FishMarketPath();
    for (int32_t spot = 0; spot < path.PathLength(); ++spot) {
      for (int32_t counter = 0; counter < path.CountersPerSpot; ++counter) {
        if (path.GetFishmarketActionTypeForPathIndex(spot, counter) != FishMarketActionType::Mercator) continue;
        ++stands;
        for (const bool hasTile : {false, true}) {
          begin(market);
          if (hasTile) own(ForumTileType::ServiusMarcellus);
          ASSERT_EQ(model->MakeMove(MoveTokenOnFishMarketA{spot, 0}, player), ActionStatus::OK);
          ASSERT_EQ(model->MakeMove(SelectFishMarketActionA{counter}, player), ActionStatus::OK);
          EXPECT_EQ(read(), "[action_fishmarket] Fish market: " +
                                std::string(hasTile ? "Trade 1/2 | [action_selectforum] Servius Marcellus: With this "
                                                      "extra trade, you buy both times or sell both times. | "
                                                    : "Trade 1/1 | ") +
                                OpenTrade);
        }
      }
    }
    EXPECT_EQ(stands, 1);
  }
}

}  // namespace
