/*
 * Compares the picker's current index with its ends in every update: of five elements, index 0
 * shows only the right arrow and index 4 only the left.
 */
#include "kit/controls/tabs/ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core.h"

#include "game/windows/controls/tabs/HorizontalPicker.h"

namespace game {

void ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core::OnUpdate() {
  if (!Picker) return;
  const int current = Picker->CurrentElementID();
  if (ScrollbarLeftIndicator) ScrollbarLeftIndicator->SetActive(Picker->ElementsCount() > 1 && current > 0);
  if (ScrollbarRightIndicator) ScrollbarRightIndicator->SetActive(current < Picker->ElementsCount() - 1);
}

}  // namespace game
