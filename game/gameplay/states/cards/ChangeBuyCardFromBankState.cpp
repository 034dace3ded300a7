#include "game/gameplay/states/cards/ChangeBuyCardFromBankState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/windows/IPopupGameplayWindow.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"

namespace game {

void ChangeBuyCardFromBankState::onEnter() {
  auto& popup = viewControllersManager().Get<IPopupGameplayWindow>();
  listen(popup.OnConfirmButtonClicked, [this] { OnConfirmButtonClicked(); });
  listen(popup.OnCancelButtonClicked, [this] { OnSkipButtonClicked(); });
  RefreshState();
  refreshVisibleViews();
}

void ChangeBuyCardFromBankState::onExit() {
  viewControllersManager().Get<IPopupGameplayWindow>().RequestClosing();
}

bool ChangeBuyCardFromBankState::canPay() const {
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<ChangeBuyCardFromBankE>(expected)) return false;
  const auto cost = gameModel().GetComponentData<ChangeBuyCardFromBankE>(expected).AdditionalCost;
  return gameModel().GetSystem<StorehouseSystem>().CanFullfillCost(gameModel().GetStorehouseEntityWithPlayerID(player),
                                                                   std::vector{cost});
}

bool ChangeBuyCardFromBankState::RefreshState() {
  player = helper().GetLocalPlayerId();
  auto& popup = viewControllersManager().Get<IPopupGameplayWindow>();
  popup.SetupTexts(PictureInText("ic_action_selectforum") + " " + Translate("LKey_EmeritusScipio"),
                   Translate("LKey_Fishmarket_EmeritusScipio_PayFish"));
  popup.SetupButtonsInteractability(canPay(), true);
  if (popup.State() != ViewState::OPENED) popup.RequestOpening();
  return true;
}

ViewController* ChangeBuyCardFromBankState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<IPopupGameplayWindow>();
}

void ChangeBuyCardFromBankState::OnConfirmButtonClicked() {
  if (canPay()) answer(false);
}

void ChangeBuyCardFromBankState::OnSkipButtonClicked() {
  answer(true);
}

void ChangeBuyCardFromBankState::answer(bool skipped) {
  makeMove(ChangeBuyCardFromBankA(), player, {.Skipped = skipped});
  decideNextState();
}

}  // namespace game
