#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace game {

/// A cursor that the stick moves over the board. Cameras and buttons of the board ask where it is.
class GamepadMapCursorController_core : public engine::Component {
public:
  virtual bool IsCursorActive() const = 0;
  /// In pixels.
  virtual glm::vec2 GetCursorScreenPosition() const = 0;
  virtual glm::vec3 GetCursorWorldPosition() const = 0;
  /// In pixels: beside it, where the sign of the button that chooses there hides nothing.
  virtual glm::vec2 GetSignPosition() const = 0;
  /// To the middle of what is seen.
  virtual void ResetCursorPosition() = 0;
  /// To what can be chosen there, as soon as it is seen.
  virtual void BeginAt(const glm::vec3& place) = 0;

protected:
  void OnEnabled() override;
};

}  // namespace game
