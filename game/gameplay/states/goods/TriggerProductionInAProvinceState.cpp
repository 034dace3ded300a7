#include "game/gameplay/states/goods/TriggerProductionInAProvinceState.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/gameplay/controller/PrefectsCoins.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/gameplay/controller/services/ITutorialController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void TriggerProductionInAProvinceState::onEnter() {
  auto& list = viewControllersManager().Get<IProvinceSummaryViewController>();
  list.SetIsPrefectAction(true);
  list.SelectProvince({});
  viewControllersManager().Get<ITopLeftPanelController>().ShowProvinces();
  viewControllersManager().SwitchSelectableController().LeadToMap();
  SelectProvinceState::onEnter();
  pointAtLargestGain();
}

/// The cities in the province where the player has a house, because he gains something there himself.
std::vector<Entity> TriggerProductionInAProvinceState::findCitiesToSee(Entity province) const {
  return gameModel().GetSystem<CitiesSystem>().GetPlayerCitiesWithHousesInAProvince(gameModel().GetCurrentPlayerId(),
                                                                                    province);
}

/// Moves the gamepad's cursor to the province in which the player gains the most goods.
void TriggerProductionInAProvinceState::pointAtLargestGain() {
  if (provinces().empty()) return;
  const auto& production = gameModel().GetSystem<TriggerProductionInAProvinceSystem>();
  const auto best = std::ranges::max_element(provinces(), {}, [&](Entity province) {
    int32_t count = 0;
    for (const auto& [good, quantity] : production.GetOwnGain(gameModel().GetCurrentPlayerId(), province).Goods) {
      count += quantity;
    }
    return count;
  });
  if (const auto& cursor = PadlinkDozezInputManager::Instance().GamepadMapCursorController) {
    cursor->BeginAt(viewControllersManager().BoardView().PositionOf(*best));
  }
}

void TriggerProductionInAProvinceState::onExit() {
  wantCoins(false);
  SelectProvinceState::onExit();
  auto& list = viewControllersManager().Get<IProvinceSummaryViewController>();
  list.SetIsPrefectAction(false);
  list.SelectProvince({});
  list.ShowCoinsOffer(CoinsOffer::None);
  viewControllersManager().Get<ITopLeftPanelController>().BackToLastViewIfNeeded();
  viewControllersManager().SwitchSelectableController().LeadBackFromMap();
}

/// Whether the player can take the coins of the provinces instead of letting one produce. The game has already chosen
/// production for him, and this choice must be the last action, so that it can be undone.
bool TriggerProductionInAProvinceState::canCollectCoins() const {
  const Entity choice = gameModel().GetLastDoneMoveEntity(-1);
  return gameModel().HasComponent<SelectActionE>(choice) &&
         !gameModel().GetSystem<ProvincesSystem>().GetAllNotActiveProvinces().empty() &&
         CanPlayerChooseAction(gameModel(), gameModel().GetCurrentPlayerId(),
                               engine::ComponentTypes::Of<TriggerGainCoinsFromProvincesE>());
}

/// Undoes the automatic choice of production before a forum tile is played. The game makes it again afterwards.
void TriggerProductionInAProvinceState::LeaveChoiceOpen() {
  if (canCollectCoins()) undoMoveInGameModel(gameModel().GetCurrentPlayerId());
}

std::vector<Entity> TriggerProductionInAProvinceState::findProvincesWithCoins() const {
  return canCollectCoins() ? gameModel().GetSystem<ProvincesSystem>().GetAllNotActiveProvinces()
                           : std::vector<Entity>();
}

void TriggerProductionInAProvinceState::wantCoins(bool wanted) {
  if (std::exchange(wantsCoins, wanted) == wanted) return;
  for (const Entity province : provincesWithCoins()) showSelected(province, wanted);
}

void TriggerProductionInAProvinceState::collectCoins() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (!undoMoveInGameModel(player)) return;
  if (makeMove(SelectActionA{1}, player, {.Automatic = true}) != ActionStatus::OK) {
    // The tutorial may refuse the coins in this lesson. Choose production again then.
    makeMove(SelectActionA{0}, player, {.Automatic = true});
  } else if (makeMove(TriggerGainCoinsFromProvincesA(), player) == ActionStatus::OK) {
    FxSingleton_core::Instance().PlayFx(SoundType::Coins);
  }
  decideNextState();
}

ButtonInteractableResult TriggerProductionInAProvinceState::ShouldConfirmButtonBeInteractable() {
  return wantsCoins ? ButtonInteractableResult::TRUE : SelectProvinceState::ShouldConfirmButtonBeInteractable();
}

ConfirmButtonType TriggerProductionInAProvinceState::WhatIconTypeShouldConfirmButtonShow() {
  return wantsCoins ? ConfirmButtonType::GainCoins : SelectProvinceState::WhatIconTypeShouldConfirmButtonShow();
}

void TriggerProductionInAProvinceState::OnConfirmButtonClicked() {
  if (wantsCoins) return collectCoins();
  if (!selectedProvince() || !isExpected<TriggerProductionInAProvinceE>()) return;
  const auto status = makeMove(TriggerProductionInAProvinceA{selectedProvince()}, gameModel().GetCurrentPlayerId());
  if (status == ActionStatus::OK) decideNextState();
}

bool TriggerProductionInAProvinceState::Undo() {
  const bool hasChosen = wantsCoins || selectedProvince();
  wantCoins(false);
  if (gameModel().GameModeType() == GameModeType::Tutorial && hasChosen) {
    select({});
    return RefreshState();
  }
  return PrefectActionState::Undo();
}

void TriggerProductionInAProvinceState::showGains() {
  const Entity province = selectedProvince();
  if (province) wantCoins(false);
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
  showGoods(own.Goods, describe(province, own.Goods), "LKey_Production Subcategory");
  const int32_t coins =
      wantsCoins ? gameModel().GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain() : own.Coins;
  viewControllersManager().CurrentPlayerPanelController().SetAdditionalCoins(coins);
  viewControllersManager().PlayersPanelController().RefreshTransactions(gains);
  auto& list = viewControllersManager().Get<IProvinceSummaryViewController>();
  list.SelectProvince(province);
  list.ShowCoinsOffer(provincesWithCoins().empty() ? CoinsOffer::None
                      : wantsCoins                 ? CoinsOffer::Chosen
                                                   : CoinsOffer::Offered);
}

std::string TriggerProductionInAProvinceState::describe(Entity province,
                                                        const std::vector<GoodTypeWithQuantity>& goods) const {
  if (wantsCoins) return DescribePrefectsCoins(gameModel());
  if (!province && !provincesWithCoins().empty()) {
    const int32_t coins = gameModel().GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain();
    return FillText(LanguageManager::GetLocalized("LKey_ChooseProvinceOrCoins"), {std::to_string(coins)});
  }
  if (!province) return LanguageManager::GetLocalized("LKey_ChooseProvince");
  std::string icons;
  for (const auto& [good, quantity] : goods) {
    for (int32_t i = 0; i < quantity; ++i) icons += PictureInText(SpritesManager::GetSmallGoodIconName(good));
  }
  return fmt::format("{} {}",
                     FillText(LanguageManager::GetLocalized("LKey_ProvinceDescription"),
                              {ProvinceNameOf(gameModel(), province), icons}),
                     LanguageManager::GetLocalized("LKey_ConfirmProvince"));
}

}  // namespace game
