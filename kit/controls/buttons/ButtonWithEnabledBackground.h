#pragma once

#include "kit/controls/buttons/ButtonWithCustomInteractability_core.h"

namespace game {

/// A button whose background can be switched off.
class ButtonWithEnabledBackground : public ButtonWithCustomInteractability_core {
public:
  void EnableBackground(bool setEnable);
};

}  // namespace game
