#pragma once

#include "game/windows/input/SelectableComponentUI.h"

namespace game {

/// Moves the slider on the same node while it is selected.
class SelectableSlider_core : public SelectableComponentUI {
public:
  bool Uses(NavigationDirection direction) const override {
    return direction == NavigationDirection::LEFT || direction == NavigationDirection::RIGHT;
  }

protected:
  void onDirectionSelected(NavigationDirection direction) override;
};

}  // namespace game
