#include "game/windows/controls/fields/ShowPasswordOnGamepad.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void ShowPasswordOnGamepad::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  // Any other button hides the password.
  ListenWhileEnabled(manager.OnButtonDown, [this](ActionType action, int) { show(action == ButtonToShowPassword); });
  ListenWhileEnabled(manager.OnButtonUp, [this](ActionType action, int) {
    if (action == ButtonToShowPassword) show(false);
  });
  show(false);
}

void ShowPasswordOnGamepad::show(bool plain) {
  using Content = engine::TextField::Content;
  if (!PasswordInputField || !GamepadIconInPassword) return;
  const bool isShown = plain && GamepadIconInPassword->Alpha() > 0;
  PasswordInputField->SetContentType(isShown ? Content::Standard : Content::Password);
}

}  // namespace game
