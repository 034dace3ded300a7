#include "game/online/menus/MultiplayerResetPasswordWindow.h"

#include "game/foundation/StringValider.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

void MultiplayerResetPasswordWindow::OnCreated() {
  MultiplayerWindowTemplate_core::OnCreated();
  Listen(EmailInput->OnInputFieldSubmit, [this](CustomInputField_core&) { OnConfirmButtonClicked(); });
}

void MultiplayerResetPasswordWindow::OnEnabled() {
  MultiplayerWindowTemplate_core::OnEnabled();
  ListenWhileEnabled(account().OnRecoveryEmailSent, [this](bool success, const std::string& message) {
    CloseLoadingPopUpWindow();
    if (!success) return ShowOperationFailedPopUpWithServerErrorMessage(message);
    ShowMessage("RecoveryEmailSentMessageKey", "Account Recovery");
  });
  Autofocus(EmailInput);
}

void MultiplayerResetPasswordWindow::OnConfirmButtonClicked() {
  RememberSelection(*ConfirmButton);
  if (!StringValider::IsValidEmailAdress(EmailInput->Text())) {
    return ShowMessage(LocalizationHelper_core::InvalidEmailAdressFormatKey, {}, [this] { Autofocus(EmailInput); });
  }
  Ask([&] { return account().SendRecoveryEmail(EmailInput->Text()); });
}

}  // namespace game
