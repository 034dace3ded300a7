#include "game/gameplay/states/goods/SpecialistCardState.h"

#include <fmt/format.h>

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/states/goods/GainPreview.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

bool SpecialistCardState::RefreshState() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<ProduceGoodInAllCitiesE>(expected)) return true;
  const GoodType good = gameModel().GetComponentData<ProduceGoodInAllCitiesE>(expected).Value;
  const auto& cities = gameModel().GetSystem<CitiesSystem>();
  const auto count = static_cast<int32_t>(cities.GetAllCitiesWithHouseOfPlayerWithProducedGood(player, good).size());
  if (count == 0) {
    const auto icon = PictureInText(SpritesManager::GetSmallGoodIconName(good));
    warnOf(FillText(LanguageManager::GetLocalized("LKey_SpecialistWarning"), {icon}));
    return true;
  }
  const GainPlan plan = PlanGain(gameModel(), player, {{good, count}});
  losesGoods = CountLostGoods(plan) > 0;
  if (!losesGoods) {
    produce();
    return true;
  }
  warnOf(DescribeLostGoods(plan));
  ShowGain(viewControllersManager().CurrentPlayerPanelController(), gameModel(), player, plan);
  refreshMainButtons();
  return true;
}

void SpecialistCardState::warnOf(const std::string& text) {
  setupHint(text, "LKey_Personality Cards Category");
  viewControllersManager().HintController().Show();
}

void SpecialistCardState::onExit() {
  viewControllersManager().HintController().Close();
  viewControllersManager().CurrentPlayerPanelController().Refresh();
}

void SpecialistCardState::OnConfirmButtonClicked() {
  if (gameModel().HasComponent<ProduceGoodInAllCitiesE>(gameModel().GetExpected(gameModel().GetCurrentPlayerId()))) {
    produce();
  } else {
    decideNextState();
  }
}

void SpecialistCardState::produce() {
  makeMove(ProduceGoodInAllCitiesA(), gameModel().GetCurrentPlayerId());
  refreshVisibleViews();
  decideNextState();
}

bool SpecialistCardState::Undo() {
  viewControllersManager().ArrowsController().InactiveAllArrows();
  return GameplayControllerState::Undo();
}

}  // namespace game
