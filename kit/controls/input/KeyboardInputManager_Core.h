#pragma once

namespace engine {
class Scene;
}

namespace game {

/// Keys in place of a finger that swipes. What is swiped up shows what lies below, as the key for down does.
struct KeyboardInputManager_Core {
  static bool IsSwipeUpKeyDown(engine::Scene& scene);
  static bool IsSwipeDownKeyDown(engine::Scene& scene);
  static bool IsSwipeLeftKeyDown(engine::Scene& scene);
  static bool IsSwipeRightKeyDown(engine::Scene& scene);
};

}  // namespace game
