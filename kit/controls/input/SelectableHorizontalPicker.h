#pragma once

#include "engine/scene/Component.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Lets the right stick page through the HorizontalPicker on the same node, and selects the new element.
class SelectableHorizontalPicker : public engine::Component {
protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void page(NavigationDirection direction);

  /// Whether the stick has turned a page and not returned to the middle since. Each push of the stick turns only one
  /// page.
  bool wasPaged = false;
};

}  // namespace game
