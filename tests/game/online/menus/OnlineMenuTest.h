#pragma once

#include "game/online/menus/OnlineStandIn.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/shell/MenuTest.h"

namespace game {

/// The menu with its online windows, and a server that answers at once.
struct OnlineMenuTest : MenuTest {
  OnlineStandIn& server = scene.Service<OnlineStandIn>();

  OnlineMenuTest() : MenuTest(AddOnlineMenusWithStandIn) {}

  template <typename T>
  T& find() const {
    return *scene.Find<T>(engine::Search::All);
  }
  void clickOn(const engine::Node& node) {
    const auto corners = engine::Rectangle::Find(node)->WorldCorners();
    click((glm::vec2(corners[0]) + glm::vec2(corners[2])) * 0.5f);
    wait();
  }
  void confirm(const MainMenuWindowTemplate_core& window) { clickOn(window.ConfirmButton->GetNode()); }
  static std::string message() {
    const auto* popUp = PopUpWindow::GetFirstActivePopupInstance();
    return popUp && popUp->MessageLabel ? popUp->MessageLabel->Text() : "";
  }
};

}  // namespace game
