#pragma once

#include "game/windows/input/PadlinkDozezInputManager.h"
#include "tests/engine/interface/CanvasTest.h"

namespace game {

/// A canvas with a user who switches to a gamepad.
struct GamepadControlsTest : engine::CanvasTest {
  PadlinkDozezInputManager& manager = PadlinkDozezInputManager::Instance();

  template <typename... Events>
  void frame(Events... events) {
    (scene.Service<engine::Input>().Play(events), ...);
    scene.RunFrame(0.02);
  }
  void hold(SDL_GameControllerButton button) { frame(engine::GamepadButtonEvent{1, button}); }
  void letGo(SDL_GameControllerButton button) { frame(engine::GamepadButtonEvent{1, button, false}); }
  void takeGamepad() {
    frame(engine::GamepadConnectionEvent{1}, engine::GamepadButtonEvent{1, SDL_CONTROLLER_BUTTON_LEFTSTICK});
    letGo(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  }
  engine::Node& box(std::string name, const glm::vec2& place, const glm::vec2& size) {
    return add(std::move(name), place, size).GetNode();
  }
};

}  // namespace game
