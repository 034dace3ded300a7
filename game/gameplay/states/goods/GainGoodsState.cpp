#include "game/gameplay/states/goods/GainGoodsState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/gameplay/states/goods/GainPreview.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

void GainGoodsState::onEnter() {
  listen(window().OnToggleWithIndexChanged, [this](bool, GoodType, int32_t) { showStorehouse(); });
  const auto setComplete = [this](bool complete) {
    isComplete = complete;
    refreshMainButtons();
  };
  listen(window().OnAllGoodsSelected, [setComplete](const GoodsArray&) { setComplete(true); });
  listen(window().OnSelectedGoodsChanged, [setComplete](const GoodsArray&) { setComplete(false); });
  RefreshState();
}

void GainGoodsState::onExit() {
  if (shownExpected) {
    window().RequestClosing();
    // After a change of language, the same player goes on choosing.
    if (gameModel().GetExpected(player) != shownExpected) handDeviceTo(gameModel().GetCurrentPlayerId());
  }
  // The panels may have shown another player as the one who chooses.
  viewControllersManager().CurrentPlayerPanelController().Refresh();
  viewControllersManager().PlayersPanelController().Refresh();
}

IGoodSelectionViewController& GainGoodsState::window() const {
  return viewControllersManager().Get<IGoodSelectionViewController>();
}

ViewController* GainGoodsState::WhichViewControllerShouldBeActiveNow() {
  return shownExpected ? viewControllersManager().Find<IGoodSelectionViewController>() : nullptr;
}

/// Returns TRUE if the player can undo something, which is only possible in his own turn.
ButtonInteractableResult GainGoodsState::ShouldBackButtonBeInteractable() {
  return ToButtonResult(player == gameModel().GetCurrentPlayerId() && parent().CanUndoLastDoneAction(-1));
}

bool GainGoodsState::RefreshState() {
  player = helper().GetLocalPlayerId();
  // If the local player has nothing to decide, this device may have to make an automatic decision for a player at
  // another device.
  if (!gameModel().GetExpected(player)) {
    player = helper().CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer().value_or(player);
  }
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<GainGoodE>(expected)) return true;
  if (shownExpected == expected) {
    showStorehouse();
    return true;
  }

  plan = PlanGain(gameModel(), player, gameModel().GetSystem<GainGoodSystem>().GetGoodsListFromExpected(expected));
  if (plan.Places == 0) {
    take(plan.Taken, {.Automatic = true});
  } else {
    shownExpected = expected;
    openWindow();
  }
  return true;
}

/// Tells people who share a device who of them chooses now. Otherwise the player whose turn it is could choose for
/// another one, whose storehouse is full.
void GainGoodsState::handDeviceTo(int32_t chooser) {
  if (!helper().IsLocalMultiplayerGame()) return;
  auto& banner = viewControllersManager().YourTurnWindow();
  if (!helper().IsPlayerLocalAndHuman(chooser)) {
    // An AI player goes on. Whoever has just chosen is still called when his own turn begins.
    banner.ResetLastPlayer();
  } else if (banner.Open(chooser)) {
    viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(chooser);
  }
}

void GainGoodsState::openWindow() {
  isComplete = false;
  viewControllersManager().CurrentPlayerPanelController().RefreshCurrentPlayerPanel(
      player, gameModel().GetPlayerEntityWithID(player));
  viewControllersManager().PlayersPanelController().Refresh();
  GoodSelection selection;
  selection.Title = Translate("LKey_OvercrowdedWarehouseTitle");
  selection.Information = Translate("LKey_OvercrowdedWarehouseInfo");
  selection.Offer = plan.Offer;
  selection.ExpectedCount = plan.Places;
  selection.ShowCantUndoNote =
      gameModel().HasComponent<CantUndoTag>(shownExpected) || player != gameModel().GetCurrentPlayerId();
  selection.SaltSelectable = true;
  window().RequestOpening();
  window().SetupSelectionWindow(selection);
  viewControllersManager().SwitchSelectableController().SelectWindow();
  showStorehouse();
  handDeviceTo(player);
}

/// Shows in the storehouse which goods are added, and for which goods there is no space with the current selection.
void GainGoodsState::showStorehouse() {
  if (!shownExpected) return;
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  auto slots = panel.GetStorageGoodList(player, gameModel().GetStorehouseEntityWithPlayerID(player));
  const auto chosen = window().GetSelectedGoodsTypeWithQuantityList();
  auto rest = plan.Rest;
  SubstractGoodsLists(rest, chosen);
  AddSlots(slots, plan.Taken, StorehouseSlotViewType::ADDITIONAL);
  AddSlots(slots, chosen, StorehouseSlotViewType::ADDITIONAL);
  AddSlots(slots, rest, StorehouseSlotViewType::NO_SPACE);
  panel.RefreshStorehouse(slots, player, TransactionType::NORMAL);
}

void GainGoodsState::OnConfirmButtonClicked() {
  if (!isComplete) return;
  auto goods = plan.Taken;
  EnumsLogic::Add(goods, window().GetSelectedGoodsTypeWithQuantityList());
  // In his own turn, the player can only undo this choice together with what has brought him the goods.
  take(goods, player == gameModel().GetCurrentPlayerId() ? UndoneWithPrevious : AnswerMarks());
}

void GainGoodsState::take(const std::vector<GoodTypeWithQuantity>& goods, AnswerMarks marks) {
  std::vector<GainGoodA> answer;
  for (const auto& good : goods) answer.push_back({good});
  marks.Skipped = answer.empty();
  if (makeMove(answer, player, marks) == ActionStatus::OK) {
    // Refresh the storehouse here. The panel itself waits until all players have got their goods.
    auto& panel = viewControllersManager().CurrentPlayerPanelController();
    panel.RefreshStorehouse(panel.GetStorageGoodList(player, gameModel().GetStorehouseEntityWithPlayerID(player)),
                            player, TransactionType::NORMAL);
  }
  decideNextState();
}

}  // namespace game
