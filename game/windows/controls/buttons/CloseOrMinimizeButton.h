#pragma once

#include "engine/interface/Button.h"

namespace game {

/// The button in the corner of a window that closes or minimises it. The icon shows which of the two a click will do.
class CloseOrMinimizeButton : public engine::Component {
public:
  enum class CloseOrMinimizeButtonState { Close, Minimize };

  engine::Ref<engine::Button> Button;
  engine::Ref<engine::Node> CloseIcon;
  engine::Ref<engine::Node> MinimizeIcon;

  CloseOrMinimizeButtonState ButtonState() const { return state; }
  void SetAsClose() { set(CloseOrMinimizeButtonState::Close); }
  void SetAsMinimize() { set(CloseOrMinimizeButtonState::Minimize); }

private:
  void set(CloseOrMinimizeButtonState value);

  CloseOrMinimizeButtonState state = CloseOrMinimizeButtonState::Close;
};

}  // namespace game
