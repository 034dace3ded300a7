#include "game/gameplay/scoring/WindowButtons.h"

#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

bool PressWindowButton(ViewController& window, ActionType button) {
  if (PopUpWindow::IsAnyPopupInstanceVisible()) return true;
  if (button == ActionType::Help) {
    engine::Send(window.View->HelpButton->GetNode(), &engine::SubmitHandler::OnSubmitted);
    return true;
  }
  if (button != ActionType::RightStickPressed) return false;
  FxSingleton_core::Instance().PlayFx("SOUND_CLICK");
  window.View->ClickOnCloseButton();
  window.GetNode().FindAbove<ViewControllersManager>()->SwitchSelectableController().SelectCards();
  return true;
}

}  // namespace game
