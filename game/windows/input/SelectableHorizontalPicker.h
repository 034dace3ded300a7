#pragma once

#include "game/windows/input/SelectableComponentUI.h"

namespace game {

/// Pages through the HorizontalPicker on the same node with the right stick, and selects its element.
class SelectableHorizontalPicker : public SelectableComponentUI {
protected:
  /// It is never selected itself, and always listens.
  void OnCreated() override {}
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void switchTo(NavigationDirection direction);
};

}  // namespace game
