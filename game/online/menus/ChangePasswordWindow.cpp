#include "game/online/menus/ChangePasswordWindow.h"

namespace game {

void ChangePasswordWindow::OnCreated() {
  MultiplayerWindowTemplate_core::OnCreated();
  Listen(CurrentInput->OnInputFieldSubmit, [this](CustomInputField_core&) { FutureInput->Control::Select(); });
  Listen(FutureInput->OnInputFieldSubmit, [this](CustomInputField_core&) { OnConfirmButtonClicked(); });
}

void ChangePasswordWindow::OnEnabled() {
  MultiplayerWindowTemplate_core::OnEnabled();
  for (const auto& field : {CurrentInput, FutureInput}) field->SetTextQuietly("");
  ListenWhileEnabled(account().OnPasswordChanged, [this](bool success, const std::string& message) {
    CloseLoadingPopUpWindow();
    if (success) return ShowMessage("LKey_Online_PasswordChanged", {}, [this] { BackToPreviousWindow(); });
    ShowOperationFailedPopUpWithServerErrorMessage(message, [this] { Autofocus(CurrentInput); });
  });
  Autofocus(CurrentInput);
}

void ChangePasswordWindow::OnConfirmButtonClicked() {
  Ask([&] { return account().ChangePassword(CurrentInput->Text(), FutureInput->Text()); });
}

}  // namespace game
