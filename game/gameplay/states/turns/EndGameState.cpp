#include "game/gameplay/states/turns/EndGameState.h"

#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"

namespace game {

void EndGameState::onEnter() {
  RefreshState();
  viewControllersManager().SwitchSelectableController().SelectWindow();
}

bool EndGameState::RefreshState() {
  refreshVisibleViews();
  auto& scoring = viewControllersManager().Get<IFinalScoringController>();
  scoring.Refresh();
  scoring.RequestOpening();
  return true;
}

ViewController* EndGameState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<IFinalScoringController>();
}

void EndGameState::onExit() {
  viewControllersManager().Get<IFinalScoringController>().Close(true);
}

}  // namespace game
