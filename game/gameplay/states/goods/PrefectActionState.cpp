#include "game/gameplay/states/goods/PrefectActionState.h"

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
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

void PrefectActionState::showGoods(const std::vector<GoodTypeWithQuantity>& gains, std::string hint,
                                   const std::string& helpKey) {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const GainPlan plan = PlanGain(gameModel(), player, gains);
  const std::string lost = DescribeLostGoods(plan);
  setupHint(lost.empty() ? std::move(hint) : hint + " " + lost, helpKey);
  viewControllersManager().HintController().Show();
  refreshConfirmButtonIconType();
  ShowGain(viewControllersManager().CurrentPlayerPanelController(), gameModel(), player, plan);
}

}  // namespace game
