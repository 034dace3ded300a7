/*
 * Maps a scroll value to the place of the handle and back. Drags set the value directly, while a
 * press beside the handle pages towards the pointer in OnUpdate.
 */
#include "engine/interface/ScrollBar.h"

#include <algorithm>

namespace engine {

void ScrollBar::SetSize(float part) {
  part = std::clamp(part, 0.f, 1.f);
  if (size == part) return;
  size = part;
  arrange();
}

void ScrollBar::OnPointerUp(Pointer& pointer) {
  RangeControl::OnPointerUp(pointer);
  isPaging = false;
}

void ScrollBar::arrange() {
  span(Handle(), start(), start() + size);
}

void ScrollBar::slideTo(float part) {
  isPaging = false;
  // Inverse of start: with a size of 0.2, a middle at 0.3 gives 0.25. A handle of full size can't
  // move, and would divide by zero.
  if (size < 1) SetValue((part - size / 2) / (1 - size));
}

void ScrollBar::pressBeside(float part) {
  isPaging = true;
  pagingTo = part;
}

void ScrollBar::OnUpdate() {
  if (!isPaging) return;
  if (pagingTo < start()) {
    // The minimum keeps a handle of size 0 moving.
    SetValue(value - std::max(size, 0.01f));
  } else if (pagingTo > start() + size) {
    SetValue(value + std::max(size, 0.01f));
  } else {
    isPaging = false;
  }
}

void ScrollBar::set(float wanted, bool tell) {
  wanted = std::clamp(wanted, 0.f, 1.f);
  if (value == wanted) return;
  value = wanted;
  arrange();
  if (tell) Changed(value);
}

}  // namespace engine
