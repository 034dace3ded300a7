/*
 * Moves the scroll bar in the update while a button is held, and sets the arrows in the late
 * update from the size and value the bar has by then. The variant with a mask overrides the second
 * step and fits the mask's padding to the arrows.
 */
#include "game/windows/controls/scrolling/ScrollbarScrollingIndicatorsController_core.h"

#include <algorithm>

#include "engine/scene/Scene.h"

namespace game {

namespace {

bool isPressed(const engine::Ref<ContinuousPressButton_core>& button) {
  return button && button->IsPressed();
}

}  // namespace

void ScrollbarScrollingIndicatorsController_core::OnUpdate() {
  if (!Scrollbar) return;
  const float step = static_cast<float>(GetScene().GetClock().Delta()) * ScrollingSpeed;
  // With the default speed, a button held for one second moves the bar by half its range.
  if (isPressed(ScrollbarLeftButton)) Scrollbar->SetValue(std::max(Scrollbar->Value() - step, 0.f));
  if (isPressed(ScrollbarRightButton)) Scrollbar->SetValue(std::min(Scrollbar->Value() + step, 1.f));
}

void ScrollbarScrollingIndicatorsController_core::OnLateUpdate() {
  if (Scrollbar) adjustScrollArrowsVisibility(Scrollbar->Size(), Scrollbar->Value());
}

void ScrollbarScrollingIndicatorsController_core::adjustScrollArrowsVisibility(float size, float value) {
  // A small handle means that much of the row is hidden.
  const bool isLong = size <= MinScrollbarSizeToShowIndicators;
  if (ScrollbarLeftIndicator) ScrollbarLeftIndicator->SetActive(isLong && value > ScrollbarLeftIndicatorLimit);
  if (ScrollbarRightIndicator) ScrollbarRightIndicator->SetActive(isLong && value <= ScrollbarRightIndicatorLimit);
}

void ScrollbarScrollingIndicatorsWithMaskController_core::adjustScrollArrowsVisibility(float size, float value) {
  // Has to come first, because the padding below depends on which arrows are active.
  ScrollbarScrollingIndicatorsController_core::adjustScrollArrowsVisibility(size, value);
  if (!Mask) return;
  const auto paddingFor = [](const engine::Ref<engine::Node>& arrow) {
    // A shown arrow takes 40 units from its side of the mask. Otherwise the negative padding moves
    // that side outwards.
    return arrow && arrow->IsActive() ? 40.f : -300.f;
  };
  // Only the left and right padding change; y and w are kept.
  const glm::vec4& now = Mask->Padding();
  Mask->SetPadding({paddingFor(ScrollbarLeftIndicator), now.y, paddingFor(ScrollbarRightIndicator), now.w});
}

}  // namespace game
