#pragma once

#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/windows/controls/fields/CustomInputField_core.h"

namespace game {

/// Sends an e-mail with a new password to a user who has forgotten his.
class MultiplayerResetPasswordWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<CustomInputField_core> EmailInput;

  MultiplayerResetPasswordWindow() { IsAvailableWhenDisconected = true; }

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;

private:
  void refreshConfirmButton();
};

}  // namespace game
