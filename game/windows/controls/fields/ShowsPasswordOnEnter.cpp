#include "game/windows/controls/fields/ShowsPasswordOnEnter.h"

namespace game {

void ShowsPasswordOnEnter::OnEnabled() {
  show(false);
  if (!ShowElement) return;
  ListenWhileEnabled(ShowElement->OnPointerEnterAction, [this](engine::Pointer&) { show(true); });
  ListenWhileEnabled(ShowElement->OnPointerExitAction, [this](engine::Pointer&) { show(false); });
}

void ShowsPasswordOnEnter::show(bool plain) {
  using Content = engine::TextField::Content;
  if (PasswordInputField) PasswordInputField->SetContentType(plain ? Content::Standard : Content::Password);
}

}  // namespace game
