#include "game/shell/menu/MainMenu.h"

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
  // The Escape that closes a pop-up or the chat does not ask.
  const PopUpWindow* loading =
      LoadingPopUpWindow_core::IsAnyInstanceLive() ? &LoadingPopUpWindow_core::Instance() : nullptr;
  auto& manager = PadlinkDozezInputManager::Instance();
  const bool asks = manager.DidBackKeyGoDown() && !PopUpWindow::GetFirstActivePopupInstance({loading}) &&
                    !manager.CloseCoverByEscape();
  MainMenuWindowTemplate_core::OnUpdate();
  if (asks) AskToExit();
}

}  // namespace game
