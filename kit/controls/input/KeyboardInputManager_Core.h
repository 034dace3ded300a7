#pragma once

namespace engine {
class Scene;
}

namespace game {

/// The keys that replace swipes. A swipe up shows what lies below, so its keys are Down and S, and so on.
struct KeyboardInputManager_Core {
  static bool IsSwipeUpKeyDown(engine::Scene& scene);
  static bool IsSwipeDownKeyDown(engine::Scene& scene);
  static bool IsSwipeLeftKeyDown(engine::Scene& scene);
  static bool IsSwipeRightKeyDown(engine::Scene& scene);
};

}  // namespace game
