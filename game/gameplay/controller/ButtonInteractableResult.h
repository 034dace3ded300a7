#pragma once

#include <cstdint>

namespace game {

/// Whether an input state wants a button to be enabled. With NOT_IMPLEMENTED, the controller decides.
enum class ButtonInteractableResult : int32_t { NOT_IMPLEMENTED, TRUE, FALSE };

inline ButtonInteractableResult ToButtonResult(bool interactable) {
  return interactable ? ButtonInteractableResult::TRUE : ButtonInteractableResult::FALSE;
}

}  // namespace game
