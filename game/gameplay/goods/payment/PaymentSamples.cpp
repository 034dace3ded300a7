#include "game/gameplay/goods/payment/PaymentSamples.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/payment/PaymentSamples.h"
#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"
#include "game/gameplay/goods/payment/TradingPostWindow.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/FillText.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view Selection = "Game/Goods selection";
constexpr std::string_view Single = "Game/Single good";
constexpr std::string_view PostWindow = "Game/Trading post";

const std::vector<GoodTypeWithQuantity> AllGoods{
    {GoodType::BRICK, 1}, {GoodType::FOOD, 1}, {GoodType::TOOL, 1}, {GoodType::WINE, 1}, {GoodType::CLOTH, 1}};

void press(engine::Node& row, int index) {
  row.Child(index).Find<GoodToggle>()->SetOn(true);
}

void addSelections(Samples& samples) {
  const SampleGame game{.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()};
  samples.AddView(std::string(Selection), AddGoodSelectionWindow);
  samples.Add(Selection, "Paying a card", game, [](engine::Node& view) {
    auto& window = *view.FindBelow<GoodSelectionViewController>(engine::Search::All);
    window.Open(false);
    window.SetupSelectionWindow({.Title = "Senator: " + Translate("LKey_CardPurchase"),
                                 .Information = Translate("LKey_AnyGoodPaymentInfo"),
                                 .Offer = {0, 2, 1, 0, 2, 0, 0, 0, 0},
                                 .ExpectedCount = 2});
    press(*window.Goods, 1);
  });
  samples.Add(Selection, "No room, one good is missing", game, [](engine::Node& view) {
    auto& window = *view.FindBelow<GoodSelectionViewController>(engine::Search::All);
    window.Open(false);
    window.SetupSelectionWindow({.Title = Translate("LKey_OvercrowdedWarehouseTitle"),
                                 .Information = Translate("LKey_OvercrowdedWarehouseInfo"),
                                 .Offer = {0, 3, 3, 2, 1, 2, 0, 5, 0},
                                 .ExpectedCount = 3,
                                 .ShowCantUndoNote = true});
    press(*window.Goods, 0);
    press(*window.Goods, 5);
    window.SetWarningVisible(true);
  });
}

void addSingle(Samples& samples) {
  const SampleGame game{.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()};
  samples.AddView(std::string(Single), AddSelectSingleGoodWindow);
  const auto add = [&](std::string name, void (*setup)(SelectSingleGoodWindow&)) {
    samples.Add(Single, std::move(name), game, [setup](engine::Node& view) {
      auto& window = *view.FindBelow<SelectSingleGoodWindow>(engine::Search::All);
      window.Open(false);
      setup(window);
      press(*window.Goods, 1);
    });
  };
  add("Of a province", [](auto& window) { window.SetupAsFreeGoodChoice(AllGoods, "Gallia Cisalpina"); });
  add("Of a forum tile", [](auto& window) {
    window.Setup({{GoodType::WINE, 1}, {GoodType::CLOTH, 1}, {GoodType::FISH, 2}}, ForumTileType::LinusPompeius);
  });
  add("Of the fish market", [](auto& window) { window.SetupAsFishMarketAction(AllGoods, true); });
  add("To pay with", [](auto& window) {
    window.SetupAsSelectGoodToPay({GoodType::BRICK, GoodType::FOOD, GoodType::TOOL}, {0, 1, 1, 0, 0, 0, 0, 0, 0});
  });
}

/// Clicks on a province after a second, when the game has asked for one.
engine::Routine chooseProvince(engine::Node& scene) {
  const auto wait = engine::Seconds(1);
  co_await wait;
  const auto provinces = GameOf(scene).GetSystem<ProvincesSystem>().GetAllActiveProvinces();
  scene.Find<ViewControllersManager>()->BoardView().OnProvinceCliceked(provinces.front());
}

/// Lets a province produce, so that goods are still flying when the picture is taken.
engine::Routine produce(engine::Node& scene) {
  auto choice = chooseProvince(scene);
  co_await choice;
  const auto wait = engine::Seconds(1.2);
  co_await wait;
  scene.Find<ViewControllersManager>()->CurrentPlayerPanelController().ConfirmAction();
}

template <typename Element>
bool hasSeveral(const ReadableGame& game) {
  return game.GetBetterList<Element>(game.GetExpected(0)).size() > 1;
}

bool paysWithAny(const ReadableGame& game) {
  return std::ranges::any_of(game.GetBetterList<PayGoodsE>(game.GetExpected(0)),
                             [](const PayGoodsE& price) { return price.Good.GoodType == GoodType::ANY; });
}

/// Registers samples that show the windows in the whole scene of a game.
void addScenes(Samples& samples) {
  const auto add = [&](std::string name, SampleGame game, void (*act)(engine::Node&) = nullptr) {
    samples.Add("Scenes/Gameplay", std::move(name), std::move(game), act);
  };
  add("A province for the Prefect",
      {.Expects = engine::ComponentTypes::Of<TriggerProductionInAProvinceE>(), .Round = 6, .Seats = 4},
      [](engine::Node& scene) { scene.Find<ViewControllersManager>()->StartRoutine(chooseProvince(scene)); });
  add("A province produces",
      {.Expects = engine::ComponentTypes::Of<TriggerProductionInAProvinceE>(), .Round = 6, .Seats = 4},
      [](engine::Node& scene) { scene.Find<ViewControllersManager>()->StartRoutine(produce(scene)); });
  add("A province without enough room",
      {.Expects = engine::ComponentTypes::Of<TriggerProductionInAProvinceE>(),
       .Round = 6,
       .Seats = 4,
       .Change = FillStorehouse},
      [](engine::Node& scene) { scene.Find<ViewControllersManager>()->StartRoutine(chooseProvince(scene)); });
  add("Coins for the Prefect", {.Expects = engine::ComponentTypes::Of<TriggerGainCoinsFromProvincesE>()});
  add("A full storehouse", {.Expects = engine::ComponentTypes::Of<GainGoodE>(),
                            .Round = 4,
                            .When = hasSeveral<GainGoodE>,
                            .Seats = 4,
                            .Change = FillStorehouse});
  add("Chooses a good",
      {.Expects = engine::ComponentTypes::Of<SelectGoodFromListToGainE>(),
       .When = hasSeveral<SelectGoodFromListToGainE>,
       .Seats = 4,
       .Rules = RulesWith([](auto& rules) { rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal; })});
  add("Pays with any good",
      {.Expects = engine::ComponentTypes::Of<PayGoodsE>(), .When = paysWithAny, .Seats = 4, .Change = FillStorehouse});
}

}  // namespace

void FillStorehouse(ReadableGame& game) {
  auto& storehouses = game.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(0);
  constexpr GoodType Goods[] = {GoodType::BRICK, GoodType::FOOD, GoodType::WINE, GoodType::CLOTH};
  for (int i = 0; storehouses.GetStorageSpaceLeft(storehouse) > 1; ++i) {
    storehouses.AddGoods(storehouse, {Goods[i % 4], 1});
  }
}

void AddPaymentSamples(Samples& samples) {
  addScenes(samples);
  addSelections(samples);
  addSingle(samples);
  samples.AddView(std::string(PostWindow), AddTradingPostWindow);
  samples.Add(PostWindow, "Two colonists", {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()},
              [](engine::Node& view) {
                auto& window = *view.FindBelow<TradingPostWindow>(engine::Search::All);
                window.Open(false);
                window.Setup({TradingPostType::Francincense, TradingPostType::Gold}, [] {});
              });
}

}  // namespace game
