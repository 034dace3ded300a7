#include "game/windows/input/SelectableComponentGraphicsUI_core.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

bool SelectableComponentGraphicsUI_core::IsAnimating() const {
  return std::ranges::any_of(AnimatingElements,
                             [](const auto& element) { return element && engine::HasMotions(*element); });
}

void SelectableComponentGraphicsUI_core::Show() {
  visible = true;
  if (!PadlinkDozezInputManager::Instance().ShouldShowSelection()) return;
  setStaticActive(true);
  const engine::Pace half{.Duration = CycleDuration / 2, .Curve = engine::Ease::InOutSine};
  for (const auto& element : AnimatingElements) {
    if (!element) continue;
    element->SetAlpha(MaxAlpha);
    engine::Sequence(*element)
        .Append(engine::MoveFrom(engine::AlphaOf(*element), MaxAlpha, MinAlpha, half))
        .Append(engine::MoveFrom(engine::AlphaOf(*element), MinAlpha, MaxAlpha, half))
        .Repeat();
  }
}

void SelectableComponentGraphicsUI_core::Hide() {
  fadeOut(std::exchange(visible, false) ? CycleDuration / 4 : 0);
}

void SelectableComponentGraphicsUI_core::BlinkOnce() {
  const engine::Pace half{.Duration = CycleDuration / 2};
  for (const auto& element : AnimatingElements) {
    if (!element) continue;
    engine::Sequence(*element)
        .Append(engine::Move(engine::AlphaOf(*element), MaxAlpha, half))
        .Append(engine::MoveFrom(engine::AlphaOf(*element), MaxAlpha, 0, half));
  }
}

void SelectableComponentGraphicsUI_core::CancelAnimation() {
  for (const auto& element : AnimatingElements) {
    if (element) engine::StopMotions(*element);
  }
}

void SelectableComponentGraphicsUI_core::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnSelectionVisibilityChanged, [this](bool isSeen) {
    if (!visible) return;
    if (isSeen) {
      Show();
    } else {
      fadeOut(CycleDuration / 4);
    }
  });
}

void SelectableComponentGraphicsUI_core::OnDisabled() {
  visible = false;
  fadeOut(0);
}

void SelectableComponentGraphicsUI_core::fadeOut(double seconds) {
  CancelAnimation();
  setStaticActive(false);
  for (const auto& element : AnimatingElements) {
    if (!element) continue;
    if (seconds > 0 && element->Alpha() > 0) {
      engine::Move(engine::AlphaOf(*element), 0, {.Duration = seconds});
    } else {
      element->SetAlpha(0);
    }
  }
}

void SelectableComponentGraphicsUI_core::setStaticActive(bool active) {
  for (const auto& element : StaticElements) {
    if (element) element->SetActive(active);
  }
}

}  // namespace game
