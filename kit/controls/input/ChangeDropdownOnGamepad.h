#pragma once

#include "engine/interface/Label.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Gives a drop-down another look while a gamepad is in use: no arrow, the caption in the middle.
class ChangeDropdownOnGamepad : public engine::Component {
public:
  engine::Ref<engine::Node> Arrow;
  engine::Ref<engine::Label> Label;
  /// What takes the place of one of the two patterns.
  engine::Ref<engine::Node> Adjusted;
  engine::Ref<engine::Node> NormalPattern;
  engine::Ref<engine::Node> GamepadPattern;

protected:
  void OnEnabled() override;

private:
  void apply(ControllType type);
};

}  // namespace game
