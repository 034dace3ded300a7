#include "game/shell/menu/MainMenu.h"

#include "game/shell/ProgramWindow.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void MainMenu::AskToExit(bool isTutorial) {
  PopUpWindowWithMessage::ShowExitGameConfirmPopUp(
      [](bool confirmed) {
        if (confirmed) QuitProgram();
      },
      isTutorial);
}

void MainMenu::OnUpdate() {
  // If Escape closes a pop-up or the chat, or leaves the next window, the user isn't also asked whether to quit.
  const PopUpWindow* loading =
      LoadingPopUpWindow_core::IsAnyInstanceLive() ? &LoadingPopUpWindow_core::Instance() : nullptr;
  auto& manager = PadlinkDozezInputManager::Instance();
  const bool asks = manager.DidBackKeyGoDown() && Navigator->IsMainMenuCurrentlyOpened() &&
                    !PopUpWindow::GetFirstActivePopupInstance({loading}) && !manager.CloseCoverByEscape();
  MainMenuWindowTemplate_core::OnUpdate();
  if (asks) AskToExit();
}

}  // namespace game
