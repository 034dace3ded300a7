#pragma once

#include "game/windows/controls/buttons/ButtonWithGraphicsContent.h"

namespace game {

/// A tab that grows and glows under the pointer.
class ButtonTab : public ButtonWithGraphicsContent {
public:
  /// The node that grows.
  engine::Ref<engine::Node> Tab;
  engine::Ref<engine::Graphic> Glow;
  bool ExpandOnHover = true;
  /// Whether the tab is selected, as the HeaderTab sets it. A selected tab doesn't react to the pointer.
  bool IsSelectedTab = false;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;

private:
  void show(bool isHovered);
};

}  // namespace game
