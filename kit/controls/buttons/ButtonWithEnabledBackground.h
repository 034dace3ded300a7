#pragma once

#include "kit/controls/buttons/ButtonWithCustomInteractability_core.h"

namespace game {

/// A button that can do without its background.
class ButtonWithEnabledBackground : public ButtonWithCustomInteractability_core {
public:
  void EnableBackground(bool setEnable);
};

}  // namespace game
