#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/events/Event.h"
#include "engine/graphics/Window.h"

namespace engine {
class Scene;
}

namespace game {

/// The window of the program as the user sets it up: scene.Service<ProgramWindow>(). His choice holds at the next start
/// too.
class ProgramWindow {
public:
  /// What he chose last.
  static engine::Window::Settings Saved();
  explicit ProgramWindow(engine::Scene& scene);
  void Show(engine::Window& shown);

  /// Those of the screen, the smallest first.
  std::vector<glm::ivec2> Resolutions() const;
  glm::ivec2 Size() const;
  glm::ivec2 ScreenSize() const;
  engine::WindowMode Mode() const;
  void Change(const glm::ivec2& size, engine::WindowMode mode);

  /// The user wants to close it. Whoever would lose something then asks him first, and answers true.
  engine::Event<bool()> OnCloseRequested;

private:
  void describeToReports() const;

  /// None in a scene without a screen.
  engine::Window* window = nullptr;
  engine::Subscription resizing;
};

/// Ends the program after this frame.
void QuitProgram();

}  // namespace game
