#include "game/windows/popups/PopUpWindowPlayerSelectIcon.h"

namespace game {

void PopUpWindowPlayerSelectIcon::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(PlayerColorSelectionPanel->OnPlayerColorSelected, [this](PlayerColor) { OnConfirmButtonClicked(); });
}

void PopUpWindowPlayerSelectIcon::Show(std::vector<bool> availableColors, ColorHandler handler) {
  showWhenFree([this, availableColors = std::move(availableColors), handler = std::move(handler)] {
    PlayerColorSelectionPanel->Setup(availableColors);
    showWindow(DefaultAnchorPosition, [this, handler](bool confirmed) {
      if (handler) handler(confirmed, PlayerColorSelectionPanel->SelectedPlayerColor);
    });
  });
}

void PopUpWindowPlayerSelectIcon::SelectDefaultSelectable() {
  if (DefaultSelectable) DefaultSelectable->Enter(NavigationDirection::INVALID);
}

}  // namespace game
