#include "game/gameplay/states/goods/SpecialistCardState.h"

#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/Expected.h"

namespace game {

void SpecialistCardState::onEnter() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<ProduceGoodInAllCitiesE>(expected)) return;
  const GoodType good = gameModel().GetComponentData<ProduceGoodInAllCitiesE>(expected).Value;
  const auto& cities = gameModel().GetSystem<CitiesSystem>();
  if (!cities.GetAllCitiesWithHouseOfPlayerWithProducedGood(player, good).empty()) OnConfirmButtonClicked();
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
