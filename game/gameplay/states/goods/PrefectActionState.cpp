#include "game/gameplay/states/goods/PrefectActionState.h"

#include <algorithm>

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/states/goods/GainPreview.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

void PrefectActionState::onEnter() {
  refreshProvinceTokens();
  litProvinces = findProvinces();
  enableGlowInProvinces(true);
}

void PrefectActionState::onExit() {
  enableGlowInProvinces(false);
}

bool PrefectActionState::Undo() {
  viewControllersManager().ArrowsController().InactiveAllArrows();
  refreshProvinceTokens();
  return false;
}

void PrefectActionState::enableGlowInProvinces(bool enable) {
  auto& board = viewControllersManager().BoardView();
  board.ShowDarkBackground(enable);
  for (const Entity province : litProvinces) {
    auto& view = board.GetProvinceViewByEntity(province);
    if (enable) {
      view.FadeIn(offerOf(province));
    } else {
      view.FadeOut();
    }
  }
}

void PrefectActionState::refreshProvinceTokens() {
  viewControllersManager().Get<IProvinceTokenViewController>().Refresh();
}

void PrefectActionState::showGoods(const std::vector<GoodTypeWithQuantity>& gains) {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const bool isAnyOther = std::ranges::any_of(gains, [](const GoodTypeWithQuantity& gain) {
    return gain.GoodType != GoodType::SALT && gain.GoodType != GoodType::FISH;
  });
  GainPlan plan = PlanGain(gameModel(), player, gains);
  if (!plan.Rest.empty()) {
    viewControllersManager().HintController().ShowWarning(Translate("LKey_OvercrowdedWarehouseTitle"));
  }
  // The player can still choose among goods for which there isn't enough space, so all of them are shown as gained. He
  // can't if there are only salt and fish.
  if (isAnyOther) {
    plan.Taken = gains;
    plan.Rest.clear();
  }
  ShowGain(viewControllersManager().CurrentPlayerPanelController(), gameModel(), player, plan);
}

}  // namespace game
