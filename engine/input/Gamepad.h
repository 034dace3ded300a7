#pragma once

#include <SDL_gamecontroller.h>

#include <array>
#include <glm/vec2.hpp>

#include "engine/input/Buttons.h"

namespace engine {

/// One connected gamepad. Its buttons and axes have SDL's names.
struct Gamepad {
  /// The number of the gamepad, a new one for each connection.
  int Id = 0;
  engine::Buttons<SDL_CONTROLLER_BUTTON_MAX> Buttons = {};
  std::array<float, SDL_CONTROLLER_AXIS_MAX> Axes{};

  /// The position of a stick, from -1 to 1 on both axes, with a dead zone in the middle.
  glm::vec2 LeftStick() const;
  glm::vec2 RightStick() const;
  float Axis(SDL_GameControllerAxis axis) const;
};

}  // namespace engine
