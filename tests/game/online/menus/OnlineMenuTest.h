#pragma once

#include "game/online/menus/OnlineStandIn.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/shell/MenuTest.h"

namespace game {

/// The menu with its online windows, and a server that answers at once.
struct OnlineMenuTest : MenuTest {
  OnlineStandIn& server = scene.Service<OnlineStandIn>();

  OnlineMenuTest() : MenuTest(AddOnlineMenusWithStandIn) {}

  static std::string message() {
    const auto* popUp = PopUpWindow::GetFirstActivePopupInstance();
    return popUp && popUp->MessageLabel ? popUp->MessageLabel->Text() : "";
  }
};

}  // namespace game
