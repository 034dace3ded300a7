#pragma once

#include <string_view>

#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/manager/BaseMinimizedView.h"

namespace game {

/// What the windows of the game have in common, for their builders: a sheet over the middle of the board with a title,
/// help at its left and the button that closes or minimises it at its right.
struct WindowFrame {
  /// On a node that fills its parent. The window's controller belongs beside the view.
  explicit WindowFrame(engine::Node& node, std::string_view titleKey, float height);

  BaseMinimizedView& View;
  TextWithIcon_Core* Title = nullptr;
  /// Where the contents go.
  engine::Node* Content = nullptr;
};

}  // namespace game
