#include "game/windows/input/GamepadMapCursorController_core.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void GamepadMapCursorController_core::OnEnabled() {
  PadlinkDozezInputManager::Instance().GamepadMapCursorController = *this;
}

}  // namespace game
