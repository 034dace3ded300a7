#include "game/gameplay/states/goods/SpecialistCardState.h"

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/goods/GainPlan.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

void SpecialistCardState::onEnter() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<ProduceGoodInAllCitiesE>(expected)) return;
  const GoodType good = gameModel().GetComponentData<ProduceGoodInAllCitiesE>(expected).Value;
  const auto& cities = gameModel().GetSystem<CitiesSystem>();
  const auto producing = cities.GetAllCitiesWithHouseOfPlayerWithProducedGood(player, good);
  if (producing.empty()) return;
  const GoodTypeWithQuantity gain{good, static_cast<int32_t>(producing.size())};
  const bool isTooMuch = !PlanGain(gameModel(), player, {gain}).Rest.empty();
  // After the answer, the hint bar belongs to the next state, and the warning stands below that one's text.
  auto& hints = viewControllersManager().HintController();
  OnConfirmButtonClicked();
  if (!isTooMuch) return;
  hints.Show();
  hints.ShowWarning(LanguageManager::GetLocalized("LKey_OvercrowdedWarehouseTitle"));
}

void SpecialistCardState::OnConfirmButtonClicked() {
  if (isExpected<ProduceGoodInAllCitiesE>()) makeMove(ProduceGoodInAllCitiesA(), gameModel().GetCurrentPlayerId());
  refreshVisibleViews();
  decideNextState();
}

bool SpecialistCardState::Undo() {
  viewControllersManager().ArrowsController().InactiveAllArrows();
  return GameplayControllerState::Undo();
}

}  // namespace game
