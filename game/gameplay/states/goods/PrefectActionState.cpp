#include "game/gameplay/states/goods/PrefectActionState.h"

#include <algorithm>

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/states/goods/GainPreview.h"
#include "game/rules/model/Expected.h"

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
  // The player can still choose among goods for which there isn't enough space, so all of them are shown as gained. He
  // can't if there are only salt and fish.
  GainPlan plan;
  if (isAnyOther) {
    plan.Taken = gains;
  } else {
    plan = PlanGain(gameModel(), player, gains);
  }
  ShowGain(viewControllersManager().CurrentPlayerPanelController(), gameModel(), player, plan);
}

}  // namespace game
