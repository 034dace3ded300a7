#pragma once

#include <cstdint>

namespace game {

/// What an input state says of a button. Where it has no opinion, the controller decides.
enum class ButtonInteractableResult : int32_t { NOT_IMPLEMENTED, TRUE, FALSE };

inline ButtonInteractableResult ToButtonResult(bool interactable) {
  return interactable ? ButtonInteractableResult::TRUE : ButtonInteractableResult::FALSE;
}

}  // namespace game
