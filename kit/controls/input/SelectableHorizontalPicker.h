#pragma once

#include "engine/scene/Component.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Pages through the HorizontalPicker on the same node with the right stick, and selects the element that comes.
class SelectableHorizontalPicker : public engine::Component {
protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void page(NavigationDirection direction);

  /// The stick has to return before it pages again.
  bool wasPaged = false;
};

}  // namespace game
