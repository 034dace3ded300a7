#pragma once

#include <filesystem>
#include <memory>

#include "engine/scene/Scene.h"

namespace engine {
class Display;
class Window;
}  // namespace engine

namespace game {

struct Options;

/// The running program: its window, and the scene that everything in it belongs to.
class Application {
public:
  explicit Application(const Options& options);
  ~Application();

  /// Until the user leaves.
  void Run();
  /// Lets everything that moves arrive, and writes what is seen then.
  void WritePicture(const std::filesystem::path& file);

private:
  engine::Scene scene;
  std::unique_ptr<engine::Window> window;
  std::unique_ptr<engine::Display> display;
};

}  // namespace game
