#pragma once

#include "engine/interface/Label.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Changes the look of a drop-down while a gamepad is in use: without the arrow, and with a centred caption.
class ChangeDropdownOnGamepad : public engine::Component {
public:
  engine::Ref<engine::Node> Arrow;
  engine::Ref<engine::Label> Label;
  /// The element that gets the rectangle of NormalPattern or GamepadPattern.
  engine::Ref<engine::Node> Adjusted;
  engine::Ref<engine::Node> NormalPattern;
  engine::Ref<engine::Node> GamepadPattern;

protected:
  void OnEnabled() override;

private:
  void apply(ControllType type);
};

}  // namespace game
