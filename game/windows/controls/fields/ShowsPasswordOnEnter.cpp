#include "game/windows/controls/fields/ShowsPasswordOnEnter.h"

namespace game {

void ShowsPasswordOnEnter::OnEnabled() {
  show(false);
  if (!ShowElement) return;
  Listen(ShowElement->OnPointerEnterAction, [this](engine::Pointer&) { show(true); });
  Listen(ShowElement->OnPointerExitAction, [this](engine::Pointer&) { show(false); });
}

void ShowsPasswordOnEnter::OnDisabled() {
  if (!ShowElement) return;
  StopListening(ShowElement->OnPointerEnterAction);
  StopListening(ShowElement->OnPointerExitAction);
}

void ShowsPasswordOnEnter::show(bool plain) {
  using Content = engine::TextField::Content;
  if (PasswordInputField) PasswordInputField->SetContentType(plain ? Content::Standard : Content::Password);
}

}  // namespace game
