#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/windows/manager/WindowFrame.h"

namespace game {

/// The frame of a window in a running game, for builders of windows. It lies between the panels, which stay usable:
/// Confirm, Back and Skip act on the decision in the window.
struct GameWindow : WindowFrame {
  /// Builds the frame, inactive until the window opens. `size` is the greatest size; on smaller screens the window uses
  /// the room that there is. Add the window's controller to View's node.
  GameWindow(engine::Node& screen, std::string name, std::string_view titleKey, const glm::vec2& size);

  /// Lets the height of the window depend on the screen. The function gets the room for the contents and returns their
  /// height.
  void FitHeight(std::function<float(const glm::vec2& room)> contentsHeight);

  /// Leaves the board undimmed and clickable, for windows in which the player decides about it.
  void LeaveBoardFree();
};

/// Adds a button that does the same as Confirm, for windows that are only read.
engine::Button& AddContinueButton(engine::Node& row);

}  // namespace game
