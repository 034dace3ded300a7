#pragma once

#include <cstdint>

namespace game {

/// What an input state wants for a button. With NOT_IMPLEMENTED the controller decides.
enum class ButtonInteractableResult : int32_t { NOT_IMPLEMENTED, TRUE, FALSE };

inline ButtonInteractableResult ToButtonResult(bool interactable) {
  return interactable ? ButtonInteractableResult::TRUE : ButtonInteractableResult::FALSE;
}

}  // namespace game
