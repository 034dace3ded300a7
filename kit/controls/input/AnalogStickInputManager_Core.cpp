#include "kit/controls/input/AnalogStickInputManager_Core.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"

namespace game {

NavigationDirection AnalogStickInputManager_Core::directionOf(const glm::vec2& stick) const {
  const float across = std::abs(stick.x);
  const float along = std::abs(stick.y);
  if (std::max(across, along) < settings.InputThreshold) return NavigationDirection::INVALID;
  if (across > along) return stick.x > 0 ? NavigationDirection::RIGHT : NavigationDirection::LEFT;
  return stick.y > 0 ? NavigationDirection::UP : NavigationDirection::DOWN;
}

NavigationDirection AnalogStickInputManager_Core::CalculateCurrentNavigationDirection(const glm::vec2& stickValue,
                                                                                      double frameTime) {
  const auto direction = directionOf(stickValue);
  if (direction != held) {
    held = direction;
    heldFor = 0;
    delay = settings.DefaultNavigationDelay;
    return direction;
  }
  heldFor += frameTime;
  if (!engine::Clock::IsReached(heldFor, delay)) return NavigationDirection::INVALID;
  heldFor = 0;
  delay = std::max(delay - settings.NavigationDelayDecrementationSpeed, settings.MinNavigationDelay);
  return direction;
}

}  // namespace game
