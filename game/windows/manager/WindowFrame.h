#pragma once

#include <string_view>

#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/manager/BaseMinimizedView.h"

namespace game {

/// Builds the frame that the windows of the game share: a sheet over the middle of the board with a title, a help
/// button on the left and the button that closes or minimises the window on the right.
struct WindowFrame {
  /// Adds the frame to a node, which then fills its parent. The ViewController of the window has to be added to the
  /// same node.
  explicit WindowFrame(engine::Node& node, std::string_view titleKey, float height);

  BaseMinimizedView& View;
  TextWithIcon_Core* Title = nullptr;
  /// The node for the contents of the window.
  engine::Node* Content = nullptr;
};

}  // namespace game
