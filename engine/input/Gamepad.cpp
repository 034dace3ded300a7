#include "engine/input/Gamepad.h"

#include <glm/geometric.hpp>

namespace engine {
namespace {

/// The dead zone: worn sticks don't return exactly to their middle.
constexpr float RestingRadius = 0.15f;

glm::vec2 stick(glm::vec2 position) {
  return glm::length(position) < RestingRadius ? glm::vec2(0) : position;
}

}  // namespace

glm::vec2 Gamepad::LeftStick() const {
  return stick({Axes[SDL_CONTROLLER_AXIS_LEFTX], Axes[SDL_CONTROLLER_AXIS_LEFTY]});
}

glm::vec2 Gamepad::RightStick() const {
  return stick({Axes[SDL_CONTROLLER_AXIS_RIGHTX], Axes[SDL_CONTROLLER_AXIS_RIGHTY]});
}

float Gamepad::Axis(SDL_GameControllerAxis axis) const {
  switch (axis) {
    case SDL_CONTROLLER_AXIS_LEFTX:
      return LeftStick().x;
    case SDL_CONTROLLER_AXIS_LEFTY:
      return LeftStick().y;
    case SDL_CONTROLLER_AXIS_RIGHTX:
      return RightStick().x;
    case SDL_CONTROLLER_AXIS_RIGHTY:
      return RightStick().y;
    default:
      return Axes.at(static_cast<size_t>(axis));
  }
}

}  // namespace engine
