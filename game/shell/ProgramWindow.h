#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/graphics/Window.h"

namespace game {

/// The window of the program as the user sets it up: scene.Service<ProgramWindow>(). His choice holds at the next start
/// too.
class ProgramWindow {
public:
  /// What he chose last.
  static engine::Window::Settings Saved();
  void Show(engine::Window& shown) { window = &shown; }

  /// Those of the screen, the smallest first.
  std::vector<glm::ivec2> Resolutions() const;
  glm::ivec2 Size() const;
  engine::WindowMode Mode() const;
  void Change(const glm::ivec2& size, engine::WindowMode mode);

private:
  /// None in a scene without a screen.
  engine::Window* window = nullptr;
};

/// Ends the program after this frame.
void QuitProgram();

}  // namespace game
