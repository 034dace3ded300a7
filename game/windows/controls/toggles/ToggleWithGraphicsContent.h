#pragma once

#include "engine/interface/Toggle.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A toggle that tints all its graphics when its state changes, except its check mark. When it is disabled, only its
/// target graphic is tinted.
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
