#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/TextField.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Shows a password in plain text while a gamepad button is held. Does nothing while the icon of that button is
/// invisible.
class ShowPasswordOnGamepad : public engine::Component {
public:
  ActionType ButtonToShowPassword = ActionType::RightStickPressed;
  engine::Ref<engine::TextField> PasswordInputField;
  engine::Ref<engine::Graphic> GamepadIconInPassword;

protected:
  void OnEnabled() override;

private:
  void show(bool plain);
};

}  // namespace game
