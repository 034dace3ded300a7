#include "game/gameplay/states/goods/SelectGoodFromListToPayState.h"

#include <algorithm>

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ISelectSingleGoodWindow.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"

namespace game {

void SelectGoodFromListToPayState::onEnter() {
  closeCurrentltyOpenedWidnowIfNeeded();
  player = helper().GetLocalPlayerId();
  listen(window().OnGoodSelected, [this](GoodType) { onSelectionChanged(); });
  listen(window().OnGoodDeselected, [this] { onSelectionChanged(); });
  RefreshState();
}

void SelectGoodFromListToPayState::onExit() {
  if (shownExpected) window().RequestClosing();
}

ISelectSingleGoodWindow& SelectGoodFromListToPayState::window() const {
  return viewControllersManager().Get<ISelectSingleGoodWindow>();
}

ViewController* SelectGoodFromListToPayState::WhichViewControllerShouldBeActiveNow() {
  return shownExpected ? viewControllersManager().Find<ISelectSingleGoodWindow>() : nullptr;
}

ButtonInteractableResult SelectGoodFromListToPayState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(window().CurrentSelectedGood() != GoodType::NONE);
}

GoodType SelectGoodFromListToPayState::GetAutomaticGoodToPay(const ReadableGame& model,
                                                             const std::vector<GoodType>& goods, int32_t playerId) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(playerId);
  std::vector<GoodType> held;
  std::ranges::copy_if(goods, std::back_inserter(held),
                       [&](GoodType good) { return storehouses.GetGoodCount(storehouse, good) > 0; });
  if (held.empty() && storehouses.GetGoodCount(storehouse, GoodType::SALT) > 0) return GoodType::SALT;
  return held.size() == 1 ? held.front() : GoodType::NONE;
}

bool SelectGoodFromListToPayState::RefreshState() {
  const Entity expected = gameModel().GetExpected(player);
  std::vector<GoodType> goods;
  for (const auto& [good] : gameModel().GetBetterList<SelectGoodFromListToPayE>(expected)) goods.push_back(good);
  if (goods.empty()) return true;
  if (const GoodType only = GetAutomaticGoodToPay(gameModel(), goods, player); only != GoodType::NONE) {
    pay(only, true);
  } else if (std::exchange(shownExpected, expected) != expected) {
    window().RequestOpening();
    window().SetupAsSelectGoodToPay(goods, GoodsOfPlayer(gameModel(), player));
    viewControllersManager().SwitchSelectableController().SelectWindow();
  }
  return true;
}

void SelectGoodFromListToPayState::onSelectionChanged() {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  auto slots = panel.GetStorageGoodList(player, gameModel().GetStorehouseEntityWithPlayerID(player));
  const auto paid = std::ranges::find(slots, window().CurrentSelectedGood(), &StorehouseGoodStatus::GoodType);
  if (paid != slots.end()) paid->Type = StorehouseSlotViewType::TO_DISCARD;
  panel.RefreshStorehouse(slots, player, TransactionType::NORMAL);
  refreshBackAndConfirmButtonsInteractability();
}

void SelectGoodFromListToPayState::OnConfirmButtonClicked() {
  if (const GoodType good = window().CurrentSelectedGood(); good != GoodType::NONE) pay(good, false);
}

void SelectGoodFromListToPayState::pay(GoodType good, bool automatic) {
  makeMove(SelectGoodFromListToPayA{good}, player, {.Automatic = automatic});
  decideNextState();
}

}  // namespace game
