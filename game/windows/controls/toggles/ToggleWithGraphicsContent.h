#pragma once

#include "engine/interface/Toggle.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A toggle whose colours reach all graphics that it is made of, but for its check mark. While it is disabled, its
/// target alone shows that.
class ToggleWithGraphicsContent : public WithGraphicsContent<engine::Toggle> {
protected:
  void ShowState(engine::ControlState state, bool instant) override {
    if (state == engine::ControlState::Disabled) {
      Toggle::ShowState(state, instant);
    } else {
      WithGraphicsContent::ShowState(state, instant);
    }
  }
};

}  // namespace game
