#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/scene/Component.h"

namespace game {

/// The cursor with which a gamepad points at the board.
class GamepadMapCursorController_core : public engine::Component {
public:
  virtual bool IsCursorActive() const = 0;
  /// The position of the cursor in pixels of the screen.
  virtual glm::vec2 GetCursorScreenPosition() const = 0;
  virtual glm::vec3 GetCursorWorldPosition() const = 0;
  /// Where the sign of the Confirm button stands, in pixels of the screen. Nullopt while there is nothing to choose
  /// below the cursor.
  virtual std::optional<glm::vec2> GetSignPosition() const = 0;
  /// Moves the cursor to the middle of the screen.
  virtual void ResetCursorPosition() = 0;

protected:
  void OnEnabled() override;
};

}  // namespace game
