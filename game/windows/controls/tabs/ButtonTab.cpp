/*
 * Animates scale and glow when the pointer enters or leaves.
 */
#include "game/windows/controls/tabs/ButtonTab.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

void ButtonTab::OnPointerEnter(engine::Pointer&) {
  show(true);
}

void ButtonTab::OnPointerExit(engine::Pointer&) {
  show(false);
}

void ButtonTab::show(bool isHovered) {
  // Leaves a selected tab alone, so that a leaving pointer doesn't undo its selected look.
  if (!IsSwitchedInteractable() || IsSelectedTab) return;
  if (Tab && ExpandOnHover) ScaleTo(*Tab, isHovered ? 1.1f : 1, 0.2);
  FadeLayer(Glow, isHovered ? 0.5f : 0, 0.2);
}

}  // namespace game
