#pragma once

#include <glm/vec2.hpp>

#include "game/windows/input/ActionType.h"

namespace game {

/// Turns a held analog stick into single navigation steps, which repeat faster and faster like those of a held key.
class AnalogStickInputManager_Core {
public:
  struct Settings {
    /// The dead zone of the stick: smaller movements are ignored.
    float InputThreshold = 0.1f;
    // The delay between two steps, in seconds: the first one, the shortest one, and by how much each is shorter than
    // the last.
    double DefaultNavigationDelay = 0.3;
    double MinNavigationDelay = 0.1;
    double NavigationDelayDecrementationSpeed = 0.05;
  };

  AnalogStickInputManager_Core() : AnalogStickInputManager_Core(Settings()) {}
  explicit AnalogStickInputManager_Core(const Settings& settings) : settings(settings) {}

  /// Returns the navigation step of this frame; INVALID for none. `stickValue` is the position of the stick, from -1 to
  /// 1. To be called once per frame.
  NavigationDirection CalculateCurrentNavigationDirection(const glm::vec2& stickValue, double frameTime);

private:
  NavigationDirection directionOf(const glm::vec2& stick) const;

  Settings settings;
  NavigationDirection held = NavigationDirection::INVALID;
  double heldFor = 0;
  double delay = 0;
};

}  // namespace game
