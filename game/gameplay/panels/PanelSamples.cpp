#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/panels/AddPanels.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/menu/NextPlayerPopUp.h"
#include "game/gameplay/panels/menu/PopupGameplayWindow.h"
#include "game/gameplay/panels/opponents/AIMoveWindow.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view View = "Game/Panels";

void addOpponentsMoves(Samples& samples) {
  const int64_t market =
      RulesWith([](auto& rules) { rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal; });
  constexpr std::string_view Move = "Game/Opponent's move";
  const auto add = [&](const std::string& name, void (*show)(IAIMoveWindow&)) {
    samples.Add(Move, name, {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Seats = 3, .Rules = market},
                [show](engine::Node& view) {
                  auto& window = *view.FindBelow<AIMoveWindow>();
                  show(window);
                  // Keeps the window open, which would otherwise close by itself.
                  window.StopRoutines();
                  window.Sheet->SetAlpha(1);
                });
  };
  samples.AddView(std::string(Move), AddAIMoveWindow);
  add("Sells wine", [](IAIMoveWindow& window) {
    window.SetupAsMercator(1, TradeActionType::Sell, {GoodType::WINE, 3}, 18, 2, ForumTileType::NoType);
  });
  add("Buys food", [](IAIMoveWindow& window) {
    window.SetupAsMercator(1, TradeActionType::Buy, {GoodType::FOOD, 1}, 4, 0, ForumTileType::Quintus);
  });
  add("Exchanges goods", [](IAIMoveWindow& window) {
    window.SetupAsExchange(2, {{GoodType::BRICK, 2}}, {{GoodType::CLOTH, 1}}, ForumTileType::TitusValerius);
  });
  add("Gains coins", [](IAIMoveWindow& window) { window.SetupAsGain(2, {}, 5, ForumTileType::Numerius); });
  add("Copies a card", [](IAIMoveWindow& window) { window.SetupAsDiplomat(1, 2, PersonalityType::Architect, false); });
  add("Visits the fish market", [](IAIMoveWindow& window) { window.SetupAsFishMarketAction(3, 0, 2, 2); });
  add("Takes cards back", [](IAIMoveWindow& window) { window.SetupAsTribune(1); });
}

void refresh(engine::Node& view) {
  for (auto* panel : view.FindAllBelow<IVisibleView>(engine::Search::All)) panel->Refresh();
  view.FindBelow<IPlayersPanelController>()->Refresh();
  view.FindBelow<CurrentPlayerPanelController>()->Refresh();
}

}  // namespace

void AddPanelSamples(Samples& samples) {
  samples.AddView(std::string(View), AddPanels);
  const auto card = engine::ComponentTypes::Of<SelectCardFromHandE>();
  samples.Add(View, "Plays a card", {.Expects = card, .Round = 4, .Seats = 4}, [](engine::Node& view) {
    refresh(view);
    auto& panel = *view.FindBelow<CurrentPlayerPanelController>();
    panel.SetConfirmButtonStateIcon(ConfirmButtonType::PlayCardHint);
    auto& hint = *view.FindBelow<IHintController>(engine::Search::All);
    hint.Setup(Translate("LKey_PlayCard"), "LKey_Personality Cards Category");
    hint.Show();
  });
  samples.Add(View, "Provinces and an exchange", {.Expects = card, .Round = 8, .Seats = 3}, [](engine::Node& view) {
    refresh(view);
    view.FindBelow<TopLeftPanelController>()->ShowProvinces();
    auto& panel = *view.FindBelow<CurrentPlayerPanelController>();
    auto goods = panel.GetStorageGoodList(0, GameOf(view).GetStorehouseEntityWithPlayerID(0));
    goods.push_back({GoodType::FISH, StorehouseSlotViewType::NORMAL, GoodType::NONE, 2});
    goods.push_back({GoodType::FISH, StorehouseSlotViewType::ADDITIONAL, GoodType::NONE, 3});
    if (!goods.empty()) goods.front().Type = StorehouseSlotViewType::TO_DISCARD;
    panel.RefreshStorehouse(goods, 0, TransactionType::NORMAL);
    panel.SetAdditionalCoins(-5);
    panel.SetConfirmButtonStateIcon(ConfirmButtonType::EndTurn);
    panel.SetSkipButtonVisible(true);
  });
  const int64_t teams = RulesWith([](auto& rules) { rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled; });
  const auto makeRich = [](ReadableGame& model) {
    model.World().Set(model.GetPlayerEntityWithID(0), Coins{58});
    model.World().Set(model.GetPlayerEntityWithID(model.GetSystem<PlayersSystem>().GetPartnersId(0)), Coins{134});
  };
  samples.Add(View, "Partners pay together",
              {.Expects = card, .Round = 4, .Seats = 4, .Rules = teams, .Change = makeRich}, [](engine::Node& view) {
                refresh(view);
                const auto& model = GameOf(view);
                const auto coins = model.GetComponentData<Coins>(model.GetPlayerEntityWithID(0)).Value;
                view.FindBelow<CurrentPlayerPanelController>()->SetAdditionalCoins(-coins - 12);
              });

  addOpponentsMoves(samples);

  samples.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(NextPlayerPopUp::TemplateName), "Takes the device",
              {.Expects = card}, [](engine::Node&) { NextPlayerPopUp::Instance().Show(1, {}); });

  samples.AddView("Game/Question", AddPopupGameplayWindow);
  samples.Add("Game/Question", "A fish more?", {.Expects = card}, [](engine::Node& view) {
    auto& question = *view.FindBelow<PopupGameplayWindow>(engine::Search::All);
    question.SetupTexts("<icon=ic_action_selectforum> " + Translate("LKey_EmeritusScipio"),
                        Translate("LKey_Fishmarket_EmeritusScipio_PayFish"));
    question.Open(false);
  });
}

}  // namespace game
