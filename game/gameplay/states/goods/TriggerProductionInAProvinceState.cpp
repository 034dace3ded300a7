#include "game/gameplay/states/goods/TriggerProductionInAProvinceState.h"

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/PictureInText.h"

namespace game {

void TriggerProductionInAProvinceState::onEnter() {
  auto& list = viewControllersManager().Get<IProvinceSummaryViewController>();
  list.SetIsPrefectAction(true);
  list.SelectProvince({});
  viewControllersManager().Get<ITopLeftPanelController>().ShowProvinces();
  viewControllersManager().SwitchSelectableController().LeadToMap();
  SelectProvinceState::onEnter();
}

ProvinceOffer TriggerProductionInAProvinceState::offerOf(Entity province) const {
  const auto own = gameModel().GetSystem<CitiesSystem>().GetPlayerCitiesWithHousesInAProvince(
      gameModel().GetCurrentPlayerId(), province);
  return own.empty() ? ProvinceOffer::Goods : ProvinceOffer::GoodsOfOwnCities;
}

void TriggerProductionInAProvinceState::onExit() {
  SelectProvinceState::onExit();
  auto& list = viewControllersManager().Get<IProvinceSummaryViewController>();
  list.SetIsPrefectAction(false);
  list.SelectProvince({});
  viewControllersManager().Get<ITopLeftPanelController>().BackToLastViewIfNeeded();
  viewControllersManager().SwitchSelectableController().LeadBackFromMap();
}

void TriggerProductionInAProvinceState::OnConfirmButtonClicked() {
  if (!selectedProvince() || !isExpected<TriggerProductionInAProvinceE>()) return;
  const auto status = makeMove(TriggerProductionInAProvinceA{selectedProvince()}, gameModel().GetCurrentPlayerId());
  if (status == ActionStatus::OK) decideNextState();
}

bool TriggerProductionInAProvinceState::Undo() {
  if (gameModel().GameModeType() == GameModeType::Tutorial && selectedProvince()) {
    select({});
    return RefreshState();
  }
  PrefectActionState::Undo();
  return undoPlayedCard();
}

void TriggerProductionInAProvinceState::showGains() {
  const Entity province = selectedProvince();
  const int32_t player = gameModel().GetCurrentPlayerId();
  const auto& production = gameModel().GetSystem<TriggerProductionInAProvinceSystem>();
  TriggerProductionInAProvinceSystem::OwnGain own;
  std::map<int32_t, std::vector<GoodTypeWithQuantity>> gains;
  if (province) {
    own = production.GetOwnGain(player, province);
    gains[player] = own.Goods;
    for (const auto& other : production.GetProductionBonusForOtherPlayers(player, province)) {
      gains[other.PlayerId] = other.Goods;
    }
  }
  showHint(describe(own.Goods));
  showGoods(own.Goods);
  viewControllersManager().CurrentPlayerPanelController().SetAdditionalCoins(own.Coins);
  viewControllersManager().PlayersPanelController().RefreshTransactions(gains);
  viewControllersManager().Get<IProvinceSummaryViewController>().SelectProvince(province);
}

std::string TriggerProductionInAProvinceState::describe(const std::vector<GoodTypeWithQuantity>& goods) const {
  if (!selectedProvince()) return {};
  std::string icons;
  for (const auto& [good, quantity] : goods) {
    for (int32_t i = 0; i < quantity; ++i) icons += PictureInText(SpritesManager::GetSmallGoodIconName(good));
  }
  return JoinSentences(Translate("LKey_ProvinceDescription", {ProvinceNameOf(gameModel(), selectedProvince()), icons}),
                       Translate("LKey_ConfirmProvince"));
}

}  // namespace game
