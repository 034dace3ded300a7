#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/TextField.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Shows a password while a button is held, if the field has that button's icon.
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
