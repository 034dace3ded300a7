#pragma once

#include "game/windows/controls/buttons/ButtonWithGraphicsContent.h"

namespace game {

/// A tab that grows and glows under the pointer.
class ButtonTab : public ButtonWithGraphicsContent {
public:
  /// What grows.
  engine::Ref<engine::Node> Tab;
  engine::Ref<engine::Graphic> Glow;
  bool ExpandOnHover = true;
  /// A selected tab stays as it is. Its HeaderTab says so.
  bool IsSelectedTab = false;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;

private:
  void show(bool isHovered);
};

}  // namespace game
