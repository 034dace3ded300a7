#pragma once

#include <SDL_gamecontroller.h>

#include <array>
#include <glm/vec2.hpp>

#include "engine/input/Buttons.h"

namespace engine {

/// One connected gamepad, its buttons and axes named as on the most common one.
struct Gamepad {
  /// Another one at every connection.
  int Id = 0;
  engine::Buttons<SDL_CONTROLLER_BUTTON_MAX> Buttons = {};
  std::array<float, SDL_CONTROLLER_AXIS_MAX> Axes{};

  /// A stick that is nearly at rest is at rest.
  glm::vec2 LeftStick() const;
  glm::vec2 RightStick() const;
  float Axis(SDL_GameControllerAxis axis) const;
};

}  // namespace engine
