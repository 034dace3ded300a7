/*
 * Stores the state and shows the one icon that belongs to it, hiding the other; missing icons are
 * skipped.
 */
#include "game/windows/controls/buttons/CloseOrMinimizeButton.h"

namespace game {

void CloseOrMinimizeButton::set(CloseOrMinimizeButtonState value) {
  state = value;
  if (CloseIcon) CloseIcon->SetActive(state == CloseOrMinimizeButtonState::Close);
  if (MinimizeIcon) MinimizeIcon->SetActive(state == CloseOrMinimizeButtonState::Minimize);
}

}  // namespace game
