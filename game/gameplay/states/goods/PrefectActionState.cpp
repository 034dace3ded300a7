#include "game/gameplay/states/goods/PrefectActionState.h"

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/states/goods/GainPlan.h"
#include "game/rules/model/Expected.h"

namespace game {

namespace {

constexpr int32_t MostUndone = 100;

}  // namespace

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
    enable ? view.FadeIn() : view.FadeOut();
  }
}

bool PrefectActionState::undoToChoiceOfCard() {
  int32_t undone = 0;
  while (undone < MostUndone && undoMoveInGameModel(gameModel().GetCurrentPlayerId())) {
    ++undone;
    if (isExpected<SelectCardFromHandE, StartTurnAsAPartnerE>()) break;
  }
  return undone > 0;
}

void PrefectActionState::refreshProvinceTokens() {
  viewControllersManager().Get<IProvinceTokenViewController>().Refresh();
}

void PrefectActionState::showHint(std::string message, const std::string& helpKey) {
  setupHint(std::move(message), helpKey);
  viewControllersManager().HintController().Show();
  refreshConfirmButtonIconType();
}

void PrefectActionState::showStorehouse(int32_t playerId, const std::vector<GoodTypeWithQuantity>& gains) {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  auto slots = panel.GetStorageGoodList(playerId, gameModel().GetStorehouseEntityWithPlayerID(playerId));
  const GainPlan plan = PlanGain(gameModel(), playerId, gains);
  AddSlots(slots, plan.Taken, StorehouseSlotViewType::ADDITIONAL);
  AddSlots(slots, plan.Rest, StorehouseSlotViewType::NO_SPACE);
  panel.RefreshStorehouse(slots, playerId, TransactionType::NORMAL);
}

}  // namespace game
