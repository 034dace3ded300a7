#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/windows/manager/WindowFrame.h"

namespace game {

/// The frame of a window in a running game. Functions that build such windows use it. The window is between the panels,
/// which stay usable: Confirm, Back and Skip act on the decision in the window.
struct GameWindow : WindowFrame {
  /// Builds the frame. It is inactive until the window opens. `size` is the largest size in units of the canvas; on
  /// small screens, the window is as large as its area. Add the window's controller to View's node.
  GameWindow(engine::Node& screen, std::string name, std::string_view titleKey, const glm::vec2& size);

  /// Sets a function that calculates the height of the window's contents. Its parameter is the space that the screen
  /// has for the contents, in units of the canvas.
  void FitHeight(std::function<float(const glm::vec2& room)> contentsHeight);

  /// Removes the dark shade over the board, so that the player can click on the board while the window is open.
  void RemoveShade();
};

/// Adds a button that does the same as Confirm, for windows in which the player only reads.
engine::Button& AddContinueButton(engine::Node& row);

}  // namespace game
