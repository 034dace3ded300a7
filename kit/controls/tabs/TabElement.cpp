/*
 * Both states go through show(), which sets the tab's layout width and swaps its marks.
 */
#include "kit/controls/tabs/TabElement.h"

namespace game {

void TabElement::Unfold(bool equalDivision, float unfoldedTabWidth) {
  if (equalDivision) {
    show(false, 0, 1);
  } else {
    // A flexible share of 0 keeps the tab from claiming free width.
    show(false, unfoldedTabWidth, 0);
  }
}

void TabElement::show(bool isFolded, float minimumWidth, float share) {
  folded = isFolded;
  LayoutElement->Set(engine::Horizontal, {.Min = minimumWidth, .Preferred = minimumWidth, .Flexible = share});
  FoldedImage->SetActive(folded);
  UnfoldedImage->SetActive(!folded);
}

}  // namespace game
