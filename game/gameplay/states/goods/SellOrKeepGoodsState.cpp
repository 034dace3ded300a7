#include "game/gameplay/states/goods/SellOrKeepGoodsState.h"

#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

void SellOrKeepGoodsState::onEnter() {
  auto& window = viewControllersManager().Get<ISellGoodsFromExpectedGainGoodsController>();
  listen(window.OnKeepClicked, [this] {
    if (canKeep) answer(SellOrKeepGoodActionType::KEEP);
  });
  listen(window.OnSellClicked, [this] { answer(SellOrKeepGoodActionType::SELL); });
  refreshVisibleViews();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
  viewControllersManager().HintController().Close();
}

void SellOrKeepGoodsState::onExit() {
  viewControllersManager().Get<ISellGoodsFromExpectedGainGoodsController>().Close(true);
}

ViewController* SellOrKeepGoodsState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<ISellGoodsFromExpectedGainGoodsController>();
}

bool SellOrKeepGoodsState::RefreshState() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<SellOrKeepGoodE>(expected)) return true;
  const auto good = gameModel().GetComponentData<SellOrKeepGoodE>(expected).GoodTypeWithQuantity;
  canKeep = decideIfCanKeep(good, player);
  auto& window = viewControllersManager().Get<ISellGoodsFromExpectedGainGoodsController>();
  window.Setup(ForumTileType::ClaudiusPompeius, good, EnumsLogic::GetValue(good));
  window.SetKeebButtonInteractability(canKeep);
  window.RequestOpening();
  refreshStoreHouse(good, player);
  return true;
}

/// Whether the player can keep the good. He can if there is enough space for all goods of the province, or if it
/// produces several kinds, because he chooses among them later. He can always keep a fish.
bool SellOrKeepGoodsState::decideIfCanKeep(const GoodTypeWithQuantity& good, int32_t player) const {
  GoodsArray goods =
      GetGoodsArray(gameModel().GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<GainGoodE>(player));
  goods[EnumsLogic::ToIndex(good.GoodType)] += good.Quantity;
  const Entity storehouse = gameModel().GetStorehouseEntityWithPlayerID(player);
  return gameModel().GetSystem<StorehouseSystem>().CanStorehouseContainsAdditionalGoods(storehouse, goods) ||
         DistinctCountGoodTypesInArray(goods) > 1 || good.GoodType == GoodType::FISH;
}

void SellOrKeepGoodsState::refreshStoreHouse(const GoodTypeWithQuantity& good, int32_t player) {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  auto slots = panel.GetStorageGoodList(player, gameModel().GetStorehouseEntityWithPlayerID(player));
  const auto add = [&](const GoodTypeWithQuantity& gain) {
    slots.insert(slots.end(), static_cast<size_t>(std::max(gain.Quantity, 0)),
                 {gain.GoodType, StorehouseSlotViewType::ADDITIONAL});
  };
  add(good);
  for (const auto& gains : gameModel().GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<GainGoodE>(player)) {
    for (const auto& [gain] : gains) add(gain);
  }
  panel.RefreshStorehouse(slots, player, TransactionType::NORMAL);
}

void SellOrKeepGoodsState::answer(SellOrKeepGoodActionType choice) {
  makeMove(SellOrKeepGoodA{choice}, gameModel().GetCurrentPlayerId());
  // Show new coins at once, because the player may still have to decide about other goods of the province.
  viewControllersManager().CurrentPlayerPanelController().Refresh();
  decideNextState();
}

}  // namespace game
