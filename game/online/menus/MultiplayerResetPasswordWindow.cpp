#include "game/online/menus/MultiplayerResetPasswordWindow.h"

#include "game/foundation/StringValider.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

void MultiplayerResetPasswordWindow::OnCreated() {
  MultiplayerWindowTemplate_core::OnCreated();
  Listen(EmailInput->OnInputFieldSubmit, [this](CustomInputField_core&) { OnConfirmButtonClicked(); });
  Listen(EmailInput->Changed, [this](const std::string&) { refreshConfirmButton(); });
}

void MultiplayerResetPasswordWindow::OnEnabled() {
  MultiplayerWindowTemplate_core::OnEnabled();
  ListenWhileEnabled(account().OnRecoveryEmailSent, [this](bool success, const std::string& message) {
    CloseLoadingPopUpWindow();
    if (!success) return ShowOperationFailedPopUpWithServerErrorMessage(message);
    ShowMessage(Kind().RecoverySentKey, Kind().RecoveryTitleKey);
  });
  // Clears the field, so that the next user of this device can't read the address.
  EmailInput->SetTextQuietly("");
  refreshConfirmButton();
  Autofocus(EmailInput);
}

void MultiplayerResetPasswordWindow::refreshConfirmButton() {
  const bool isChecked = Kind().RecoveryCheck == OnlineKind::AddressCheck::Typing;
  ConfirmButton->SetInteractable(!isChecked || StringValider::IsValidEmailAdress(EmailInput->Text()));
}

/// Requests the e-mail with the new password. Also called when the user presses Enter in the text field, even if the
/// button is disabled.
void MultiplayerResetPasswordWindow::OnConfirmButtonClicked() {
  RememberSelection(*ConfirmButton);
  const bool isChecked = Kind().RecoveryCheck == OnlineKind::AddressCheck::Sending;
  if (isChecked && !StringValider::IsValidEmailAdress(EmailInput->Text())) {
    return ShowMessage(LocalizationHelper_core::InvalidEmailAdressFormatKey, {}, [this] { Autofocus(EmailInput); });
  }
  Ask([&] { return account().SendRecoveryEmail(EmailInput->Text()); });
}

}  // namespace game
