#include "game/gameplay/states/goods/PrefectGainCoinState.h"

#include "game/gameplay/controller/PrefectsCoins.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

void PrefectGainCoinState::onEnter() {
  PrefectActionState::onEnter();
  viewControllersManager().Get<ITopLeftPanelController>().ShowProvinces();
  viewControllersManager().Get<IProvinceSummaryViewController>().SelectProvince({});
  RefreshState();
  lookAtProvinces();
}

void PrefectGainCoinState::onExit() {
  PrefectActionState::onExit();
  viewControllersManager().ArrowsController().InactiveAllArrows();
  viewControllersManager().CurrentPlayerPanelController().SetAdditionalCoins(0);
  refreshProvinceTokens();
  viewControllersManager().Get<ITopLeftPanelController>().BackToLastViewIfNeeded();
}

std::vector<Entity> PrefectGainCoinState::findProvinces() const {
  return gameModel().GetSystem<ProvincesSystem>().GetAllNotActiveProvinces();
}

void PrefectGainCoinState::lookAtProvinces() {
  auto& board = viewControllersManager().BoardView();
  std::vector<glm::vec3> corners;
  std::vector<glm::vec3> centres;
  for (const Entity province : provinces()) {
    const auto bounds = board.GetProvinceViewByEntity(province).Bounds();
    if (bounds.size() < 2) continue;
    corners.insert(corners.end(), bounds.begin(), bounds.end());
    centres.push_back((bounds[0] + bounds[1]) * 0.5f);
  }
  if (const auto marker = board.BonusCoinsHeaderMarker()) corners.push_back(*marker);
  viewControllersManager().CameraControllerBase().MoveClearViewToTransformList(corners, 1);
  viewControllersManager().ArrowsController().Setup(centres);
}

bool PrefectGainCoinState::RefreshState() {
  refreshVisibleViews();
  showGains();
  return true;
}

void PrefectGainCoinState::showGains() {
  const int32_t coins = gameModel().GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain();
  const bool takesGood = EnumsLogic::IsAnyFishMarketEnabled(gameModel().GetRules().ruleVariantFishMarket);
  std::vector<GoodTypeWithQuantity> goods;
  if (takesGood) goods.push_back({GoodType::ANY, 1});
  setupHint(DescribePrefectsCoins(gameModel()), "LKey_Production Reactivation Subcategory");
  viewControllersManager().HintController().Show();
  refreshConfirmButtonIconType();
  showGoods(goods);
  viewControllersManager().CurrentPlayerPanelController().SetAdditionalCoins(coins);
}

void PrefectGainCoinState::OnConfirmButtonClicked() {
  if (isExpected<TriggerGainCoinsFromProvincesE>()) {
    const int32_t player = gameModel().GetCurrentPlayerId();
    const auto status = makeMove(TriggerGainCoinsFromProvincesA(), player);
    if (status == ActionStatus::OK) {
      FxSingleton_core::Instance().PlayFx(SoundType::Coins);
      auto& tokens = viewControllersManager().Get<IProvinceTokenViewController>();
      for (const Entity province : provinces()) tokens.SetTokenWithAnim(province, false, {});
    } else if (status == ActionStatus::ThereAreNoProvincesToGetCoinsFrom) {
      // There are no coins to collect. Skip the action; the card stays played.
      makeMove(TriggerGainCoinsFromProvincesA(), player, {.Skipped = true});
    }
  }
  decideNextState();
}

/// Undoes the whole card.
bool PrefectGainCoinState::Undo() {
  PrefectActionState::Undo();
  return undoPlayedCard();
}

}  // namespace game
