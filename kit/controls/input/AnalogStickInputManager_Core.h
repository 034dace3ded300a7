#pragma once

#include <glm/vec2.hpp>

#include "game/windows/input/ActionType.h"

namespace game {

/// Turns the way in which a stick is held into single steps, which follow each other faster and faster.
class AnalogStickInputManager_Core {
public:
  struct Settings {
    /// A stick that is moved less counts as left alone.
    float InputThreshold = 0.1f;
    // Seconds between the steps: at first, at last, and how much less each time.
    double DefaultNavigationDelay = 0.3;
    double MinNavigationDelay = 0.1;
    double NavigationDelayDecrementationSpeed = 0.05;
  };

  AnalogStickInputManager_Core() : AnalogStickInputManager_Core(Settings()) {}
  explicit AnalogStickInputManager_Core(const Settings& settings) : settings(settings) {}

  /// To be told once per frame where the stick is, from -1 to 1. Answers the step of this frame, INVALID for none.
  NavigationDirection CalculateCurrentNavigationDirection(const glm::vec2& stickValue, double frameTime);

private:
  NavigationDirection directionOf(const glm::vec2& stick) const;

  Settings settings;
  NavigationDirection held = NavigationDirection::INVALID;
  double heldFor = 0;
  double delay = 0;
};

}  // namespace game
