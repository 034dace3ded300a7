#pragma once

#include <memory>

#include "engine/scene/Scene.h"

namespace engine {
class Display;
class Window;
}  // namespace engine

namespace game {

/// The running program: its window, and the scene that everything in it belongs to.
class Application {
public:
  /// Opens the program's window. `scenes` has to contain the templates of all scenes except the menu.
  explicit Application(engine::Templates scenes);
  ~Application();

  /// Runs the program until the user quits.
  void Run();

private:
  engine::Scene scene;
  engine::Subscription gamepadLosses;
  std::unique_ptr<engine::Window> window;
  std::unique_ptr<engine::Display> display;
};

}  // namespace game
