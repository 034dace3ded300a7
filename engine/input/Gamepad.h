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
  /// The positions of the axes in this frame. If an axis has moved to and fro since the last frame, the position that
  /// differs most from the last frame's counts, so that a short push isn't lost while frames are slow.
  std::array<float, SDL_CONTROLLER_AXIS_MAX> Axes{};
  std::array<float, SDL_CONTROLLER_AXIS_MAX> AxesInLastFrame{};
  /// The positions after the latest events, with which the next frame begins.
  std::array<float, SDL_CONTROLLER_AXIS_MAX> LatestAxes{};

  /// The position of a stick, from -1 to 1 on both axes, with a dead zone in the middle.
  glm::vec2 LeftStick() const;
  glm::vec2 RightStick() const;
  float Axis(SDL_GameControllerAxis axis) const;
};

}  // namespace engine
