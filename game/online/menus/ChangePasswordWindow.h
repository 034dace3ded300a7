#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/windows/controls/fields/CustomInputField_core.h"

namespace game {

/// Changes the password of a user who enters his present one.
class ChangePasswordWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<CustomInputField_core> CurrentInput;
  engine::Ref<CustomInputField_core> FutureInput;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
};

}  // namespace game
