#include "game/gameplay/goods/payment/PaymentSamples.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"
#include "game/gameplay/goods/payment/TradingPostWindow.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view Selection = "Game/Goods selection";
constexpr std::string_view Single = "Game/Single good";
constexpr std::string_view TradingPost = "Game/Trading post";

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
    window.SetupSelectionWindow({.Title = "Senator: " + LanguageManager::GetLocalized("LKey_CardPurchase"),
                                 .Information = LanguageManager::GetLocalized("LKey_AnyGoodPaymentInfo"),
                                 .Offer = {0, 2, 1, 0, 2, 0, 0, 0, 0},
                                 .ExpectedCount = 2});
    press(*window.Goods, 1);
  });
  samples.Add(Selection, "No room, one good is missing", game, [](engine::Node& view) {
    auto& window = *view.FindBelow<GoodSelectionViewController>(engine::Search::All);
    window.Open(false);
    window.SetupSelectionWindow({.Title = LanguageManager::GetLocalized("LKey_OvercrowdedWarehouseTitle"),
                                 .Information = LanguageManager::GetLocalized("LKey_OvercrowdedWarehouseInfo"),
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

}  // namespace

void AddPaymentSamples(Samples& samples) {
  addSelections(samples);
  addSingle(samples);
  samples.AddView(std::string(TradingPost), AddTradingPostWindow);
  samples.Add(TradingPost, "Two colonists", {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()},
              [](engine::Node& view) {
                auto& window = *view.FindBelow<TradingPostWindow>(engine::Search::All);
                window.Open(false);
                window.Setup({TradingPostType::Francincense, TradingPostType::Gold}, [] {});
              });
}

}  // namespace game
