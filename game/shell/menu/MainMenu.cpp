#include "game/shell/menu/MainMenu.h"

#include "engine/input/Input.h"
#include "game/shell/ProgramWindow.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void MainMenu::AskToExit() {
  PopUpWindowWithMessage::ShowExitGameConfirmPopUp([](bool confirmed) {
    if (confirmed) QuitProgram();
  });
}

void MainMenu::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  // Menus have no other use for the cross of a gamepad.
  PadlinkDozezInputManager::Instance().DPadIsDirectionalInput = true;
}

void MainMenu::OnUpdate() {
  // The Escape that closes a pop-up does not open the next one.
  const PopUpWindow* loading =
      LoadingPopUpWindow_core::IsAnyInstanceLive() ? &LoadingPopUpWindow_core::Instance() : nullptr;
  const bool isFree = !PopUpWindow::GetFirstActivePopupInstance({loading});
  MainMenuWindowTemplate_core::OnUpdate();
  const bool wentDown = GetScene().Service<engine::Input>().Keys().WentDown(SDL_SCANCODE_ESCAPE);
  if (isFree && wentDown && !PadlinkDozezInputManager::Instance().CloseCoverByEscape()) AskToExit();
}

}  // namespace game
