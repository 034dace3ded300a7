#include "game/gameplay/goods/trade/TradeSamples.h"

#include "game/gameplay/goods/trade/BuyStartingGoodsWindow.h"
#include "game/gameplay/goods/trade/FinalSaleGoodsController.h"
#include "game/gameplay/goods/trade/SellGoodsFromExpectedGainGoodsController.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/rules/forum/BuyGoodFromForumTileSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view View = "Game/Trade";

void own(ReadableGame& game, std::initializer_list<ForumTileType> types) {
  for (const ForumTileType type : types) {
    const Entity tile = game.GetSystem<ForumTilesSystem>().GetForumTileEntityWithType(type);
    game.World().Put(tile, ForumTileInHandTag());
    game.World().Put(tile, PlayerID{0});
  }
}

/// Makes the player decide these actions next, beginning with the last one.
void expectNow(ReadableGame& game, const std::vector<Entity>& actions) {
  game.World().Remove<CurrentActionTag>(game.GetExpected(0));
  for (const Entity action : actions) {
    game.GetSystem<TimelineSystem>().ModifyExpected({}, action, TimelineModificationType::Insert, 0, false);
  }
  game.World().Put(actions.back(), CurrentActionTag());
}

/// Creates trades of a Mercator, or of a forum tile if one is given.
std::vector<Entity> makeTrades(ReadableGame& game, int count, ForumTileType tile = ForumTileType::NoType) {
  // The trades of forum tiles are for one good each.
  const int32_t most = tile == ForumTileType::NoType ? -1 : 1;
  std::vector<Entity> trades;
  for (int i = 0; i < count; ++i) {
    trades.push_back(game.GetSystem<TradeSystem>().CreateTradeExpected(0, most, PersonalityType::Mercator3,
                                                                       TradeActionType::All, true));
    if (tile != ForumTileType::NoType) game.World().Put(trades.back(), ForumTileSource{tile});
  }
  return trades;
}

SampleGame mercator(std::function<void(ReadableGame&)> change) {
  const int64_t rules = RulesWith([](auto& rules) {
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    rules.ruleVariantExtraForumTiles = RuleVariantExtraForumTiles::Enabled;
  });
  return {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(),
          .Rules = rules,
          .Change = [change = std::move(change)](ReadableGame& game) {
            expectNow(game, makeTrades(game, 2));
            change(game);
          }};
}

TradeController& open(engine::Node& view) {
  auto& window = *view.FindBelow<TradeController>(engine::Search::All);
  window.SetupAsMercator();
  window.SetTradeState();
  window.Open(false);
  return window;
}

SampleGame startingGoods() {
  return {.Expects = engine::ComponentTypes::Of<BuyStartingGoodsE>(),
          .Rules =
              RulesWith([](auto& rules) { rules.ruleVariantAlternativeStart = RuleVariantAlternativeStart::Enabled; })};
}

}  // namespace

void Stock(ReadableGame& game, const std::vector<GoodTypeWithQuantity>& goods) {
  auto& storehouses = game.GetSystem<StorehouseSystem>();
  const Entity storehouse = game.GetStorehouseEntityWithPlayerID(0);
  for (const auto& good : storehouses.GetGoodsAsList(storehouse)) storehouses.RemoveGoods(storehouse, good);
  for (const auto& good : goods) storehouses.AddGoods(storehouse, good);
}

void AddTradeSamples(Samples& samples) {
  samples.AddView(std::string(View), AddTradeWindow);
  const auto usual = [](ReadableGame& game) {
    Stock(game, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}, {GoodType::SALT, 2}});
  };
  samples.Add(View, "Nothing chosen", mercator(usual), [](engine::Node& view) { open(view); });
  samples.Add(View, "Wine: sell or buy", mercator(usual), [](engine::Node& view) {
    auto& window = open(view);
    window.ChangeCurrentGood(GoodType::WINE);
  });
  samples.Add(View, "Sells bricks and salt", mercator(usual), [](engine::Node& view) {
    auto& window = open(view);
    window.ChangeCurrentGood(GoodType::BRICK);
    window.SetSellState();
    for (int i = 0; i < 2; ++i) window.PlusButton->Clicked();
  });
  samples.Add(
      View, "With tiles that change prices", mercator([usual](ReadableGame& game) {
        usual(game);
        own(game, {ForumTileType::GaiusMarcellus, ForumTileType::VitusMarcellus, ForumTileType::FaustusMarcellus});
      }),
      [](engine::Node& view) { open(view); });
  samples.Add(View, "Full storehouse", mercator([](ReadableGame& game) {
                Stock(game, {{GoodType::FOOD, 8}});
              }),
              [](engine::Node& view) {
                auto& window = open(view);
                window.ChangeCurrentGood(GoodType::CLOTH);
                window.BuyButton->Clicked();
              });
  samples.Add(View, "Six trades of a tile", mercator([usual](ReadableGame& game) {
                usual(game);
                expectNow(game, makeTrades(game, 6, ForumTileType::Sextus));
              }),
              [](engine::Node& view) {
                auto& window = open(view);
                window.SetupAsSextus();
                window.ChangeCurrentGood(GoodType::BRICK);
                window.SetSellState();
                window.PlusButton->Clicked();
              });
  samples.Add(View, "Two trades at the fish market", mercator([usual](ReadableGame& game) {
                usual(game);
                for (const Entity trade : game.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<TradeE>(0)) {
                  game.World().Put(trade, FishMarketSourceTag());
                }
              }),
              [](engine::Node& view) { open(view).SetupAsFishMarketAction(); });
  samples.Add(View, "One good for less", mercator([usual](ReadableGame& game) {
                usual(game);
                expectNow(game, makeTrades(game, 1, ForumTileType::MinusDenarius));
              }),
              [](engine::Node& view) {
                auto& window = open(view);
                window.SetupAsMinusDenarius();
                window.ChangeCurrentGood(GoodType::WINE);
              });
  const auto offerOf = [usual](GoodType good, int32_t most, int32_t price) {
    return [=](ReadableGame& game) {
      usual(game);
      expectNow(game, {game.GetSystem<BuyGoodFromForumTileSystem>().CreateBuyGoodFromForumTileSystemExpected(
                          0, good, most, price)});
    };
  };
  samples.Add(View, "Cheap food", mercator(offerOf(GoodType::FOOD, 5, 2)), [](engine::Node& view) {
    auto& window = open(view);
    window.SetupAsQuintus();
    window.ChangeCurrentGood(GoodType::FOOD);
    window.SetBuyState();
    window.PlusButton->Clicked();
  });
  samples.Add(View, "Any one good", mercator(offerOf(GoodType::ANY, 1, -1)),
              [](engine::Node& view) { open(view).SetupAsAdventusArcadius(); });
  const int64_t salt = RulesWith([](auto& rules) { rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled; });
  samples.Add("Scenes/Gameplay", "A Mercator trades",
              {.Expects = engine::ComponentTypes::Of<TradeE>(), .Rules = salt, .Change = usual});

  samples.AddView("Game/Starting goods", AddBuyStartingGoodsWindow);
  samples.Add("Game/Starting goods", "Some are chosen", startingGoods(), [](engine::Node& view) {
    auto& window = *view.FindBelow<BuyStartingGoodsWindow>(engine::Search::All);
    window.Setup(10, 20);
    window.Open(false);
    for (const size_t offer : {0, 0, 3}) window.Offers[offer].Available->OnToggleClicked();
  });

  samples.Add("Scenes/Gameplay", "Starting goods are bought", startingGoods());

  samples.AddView("Game/Sell or keep", AddSellOrKeepWindow);
  const auto sellOrKeep = [](const GoodTypeWithQuantity& good, bool canKeep) {
    return [good, canKeep](engine::Node& view) {
      auto& window = *view.FindBelow<SellGoodsFromExpectedGainGoodsController>(engine::Search::All);
      window.Setup(ForumTileType::ClaudiusPompeius, good, EnumsLogic::GetValue(good));
      window.SetKeebButtonInteractability(canKeep);
      window.Open(false);
    };
  };
  const SampleGame card{.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()};
  samples.Add("Game/Sell or keep", "Two fish", card, sellOrKeep({GoodType::FISH, 2}, true));
  samples.Add("Game/Sell or keep", "Wine without room", card, sellOrKeep({GoodType::WINE, 1}, false));

  samples.AddView("Game/Final sale", AddFinalSaleWindow);
  samples.Add("Game/Final sale", "Five players", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Seats = 5},
              [](engine::Node& view) { view.FindBelow<FinalSaleGoodsController>(engine::Search::All)->Open(false); });
}

}  // namespace game
