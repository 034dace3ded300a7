#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/events/Event.h"
#include "engine/graphics/Window.h"

namespace engine {
class Scene;
}

namespace game {

/// The window of the program, with the size and the mode that the user has chosen. They are saved for the next start.
/// Other code gets it by scene.Service<ProgramWindow>().
class ProgramWindow {
public:
  /// The saved settings for the window.
  static engine::Window::Settings Saved();
  explicit ProgramWindow(engine::Scene& scene);
  void Show(engine::Window& shown);

  /// The resolutions of the screen, the smallest first.
  std::vector<glm::ivec2> Resolutions() const;
  glm::ivec2 Size() const;
  glm::ivec2 ScreenSize() const;
  engine::WindowMode Mode() const;
  void Change(const glm::ivec2& size, engine::WindowMode mode);

  /// Raised when the user wants to close the window. A subscriber that would lose something returns true to keep the
  /// window open, and asks the user first.
  engine::Event<bool()> OnCloseRequested;

private:
  void describeToReports() const;

  /// The window of the scene. Null if the scene has none.
  engine::Window* window = nullptr;
  engine::Subscription resizing;
};

/// Ends the program after this frame.
void QuitProgram();

}  // namespace game
