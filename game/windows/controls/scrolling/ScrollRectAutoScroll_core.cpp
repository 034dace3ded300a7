/*
 * Moves the view from its top to its bottom at an even speed, after a delay that starts anew with
 * each enabling and each user action.
 */
#include "game/windows/controls/scrolling/ScrollRectAutoScroll_core.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

namespace game {

namespace {

// A held left button counts wherever the pointer is, as does the wheel.
bool isUserScrolling(const engine::Input& input) {
  return input.IsHeld(engine::MouseButton::Left) || std::ranges::any_of(input.Events(), [](const auto& event) {
           const auto* pointer = std::get_if<engine::PointerEvent>(&event);
           return pointer && pointer->Scroll.y != 0;
         });
}

}  // namespace

void ScrollRectAutoScroll_core::OnEnabled() {
  if (ScrollRect) ScrollRect->SetNormalizedPosition(engine::Vertical, 1);
  delay = DefaultDelay;
}

void ScrollRectAutoScroll_core::OnUpdate() {
  if (!ScrollRect) return;
  if (isUserScrolling(GetScene().Service<engine::Input>())) {
    delay = DefaultDelay;
    return;
  }
  const double seconds = GetScene().GetClock().Delta();
  if (delay > 0) {
    // The frame that uses up the delay doesn't scroll yet.
    delay -= seconds;
    return;
  }
  const float position = ScrollRect->NormalizedPosition().y;
  // Scaled by the frame time: a speed of 0.1 and a frame of 0.02 s give a step of 0.002.
  const float step = ScrollSpeed * static_cast<float>(seconds);
  if (position > 0) ScrollRect->SetNormalizedPosition(engine::Vertical, std::max(position - step, 0.f));
}

}  // namespace game
