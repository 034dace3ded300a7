#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/windows/manager/WindowFrame.h"

namespace game {

/// What the windows of a running game have in common, for their builders. They stand between the panels, which stay as
/// bright and as usable as before: Confirm, Back and Skip belong to what is decided in the window.
struct GameWindow : WindowFrame {
  /// The size is the largest one. Where the screen leaves less, the window takes what there is. The controller belongs
  /// on the node of the view. It is switched off until the window opens.
  GameWindow(engine::Node& screen, std::string name, std::string_view titleKey, const glm::vec2& size);

  /// For a window that is higher or lower where the screen is. The function gets the room for the contents.
  void FitHeight(std::function<float(const glm::vec2& room)> contentsHeight);

  /// The board behind it is neither dimmed nor covered: the player needs it for his choice.
  void LeaveBoardFree();
};

/// For windows that are only read. It does what Confirm in the corner does.
engine::Button& AddContinueButton(engine::Node& row);

}  // namespace game
