/*
 * Makes a click run a short motion from the current scroll position to one a page further, clamped
 * to the ends.
 */
#include "game/windows/controls/scrolling/ScrollOnClick.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/Button.h"
#include "engine/motion/Motion.h"

namespace game {

void ScrollOnClick(engine::Node& arrow, engine::ScrollView& view, engine::Axis axis, float direction) {
  constexpr float Page = 0.8f;
  auto& button = arrow.Add<engine::Button>();
  button.Listen(button.Clicked, [&view, axis, direction, motion = engine::Motion()]() mutable {
    const float shown = view.Viewport().Size()[axis];
    const float hidden = view.Content()->Size()[axis] - shown;
    // Also keeps the division below from dividing by zero.
    if (hidden <= 0) return;
    const float from = view.NormalizedPosition()[axis];
    // With 400 shown of 1200, hidden is 800 and a click moves the position by 0.8 * 400 / 800 =
    // 0.4.
    const float to = std::clamp(from + direction * Page * shown / hidden, 0.f, 1.f);
    motion.Kill();
    motion = engine::Run(
        view, [&view, axis, from, to](float part) { view.SetNormalizedPosition(axis, std::lerp(from, to, part)); },
        {.Duration = 0.3});
  });
}

}  // namespace game
