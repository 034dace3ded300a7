/*
 * Fills one form for two purposes, which currentRegisterType tells apart: signing up a new
 * account, or adding credentials to the present one. OnEnabled reads the type and shows the
 * fitting parts; the confirm button checks the form and sends one of the two requests. Failures
 * and added credentials return through requestEnded, while a successful sign-up is left to
 * SignInWindow.
 */
#include "game/online/menus/RegistrationWindow.h"

#include "game/foundation/StringValider.h"
#include "game/online/protocol/PasswordLimits.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/windows/look/Look.h"

namespace game {

void RegistrationWindow::OnCreated() {
  SignInWindow::OnCreated();
  Listen(EmailInput->OnInputFieldSubmit, [this](CustomInputField_core& field) {
    if (!field.Text().empty()) PasswordInputField->Control::Select();
  });
  // The display name follows the username until the user changes it, because most users want only one name.
  Listen(MailOrUsernameInputField->Changed, [this, before = std::string()](const std::string& name) mutable {
    // `before` holds the previous username. If it was "Aur" and the display name is still "Aur",
    // typing "Aure" changes both; a display name such as "Livia" stays as it is.
    if (!Kind().ServerChecksForms && DisplayNameInput->Text() == before) DisplayNameInput->SetTextQuietly(name);
    before = name;
  });
}

void RegistrationWindow::OnEnabled() {
  clearFields();
  // Takes back the error colour that isFilledIn may have given a placeholder when the window was
  // last open.
  for (auto* field : GetNode().FindAllBelow<CustomInputField_core>(engine::Search::All)) {
    field->Placeholder()->SetColor(look::FadedInk);
  }
  // Without the parameter, the window registers a new account. The type is settled before
  // SignInWindow::OnEnabled, because updateToggles depends on it.
  const auto* type = TryGetValue<int32_t>(showParameters(), RegisterTypeParamKey);
  currentRegisterType = type ? static_cast<RegisterType>(*type) : RegisterType::FullRegister;
  const bool isNew = currentRegisterType == RegisterType::FullRegister;
  for (const auto& node : ForNewAccounts) node->SetActive(isNew);
  RegisterOrSetupButtonText->SetText(Translate(isNew ? "LKey_Register" : "LKey_Confirm"));

  SignInWindow::OnEnabled();
  // Success is not expected from this event, so its flag is ignored and `false` is passed on.
  ListenWhileEnabled(account().OnSignUpFailed,
                     [this](bool, const std::string& message) { requestEnded(false, message); });
  ListenWhileEnabled(account().OnCredentialsAdded, &RegistrationWindow::requestEnded);
}

void RegistrationWindow::updateToggles() {
  SignInWindow::updateToggles();
  const bool isNew = currentRegisterType == RegisterType::FullRegister;
  InformAboutNewsToggle->GetNode().SetActive(isNew && account().IsOffered(AccountSwitch::News));
}

/// Selects the first field. Unlike the sign-in window, doesn't sign in with the stored session.
void RegistrationWindow::begin() {
  Autofocus(MailOrUsernameInputField);
}

bool RegistrationWindow::isFilledIn() {
  // Returns false in every case, so that a check can report the error and fail in one expression.
  // The field is selected only when the message is closed.
  const auto fails = [this](const engine::Ref<CustomInputField_core>& field, std::string_view key) {
    // An empty field shows its name as a placeholder, here in the colour of errors.
    field->Placeholder()->SetColor(look::Loss);
    ShowMessage(key, "LKey_Core_OperationFailed", [this, field] { Autofocus(field); });
    return false;
  };
  // Here the server judges the form, and only an empty password is stopped beforehand.
  if (Kind().ServerChecksForms) {
    return !PasswordInputField->Text().empty() ||
           fails(PasswordInputField, "LKey_Core_PasswordMustBeBetween6And100Characters");
  }
  if (MailOrUsernameInputField->Text().empty()) {
    return fails(MailOrUsernameInputField, LocalizationHelper_core::NameCannotBeEmptyKey);
  }
  if (!StringValider::IsValidEmailAdress(EmailInput->Text())) {
    return fails(EmailInput, LocalizationHelper_core::InvalidEmailAdressFormatKey);
  }
  const size_t length = PasswordInputField->Text().size();
  // Both limits are allowed lengths.
  const bool isLong = length >= online::ShortestPassword && length <= online::LongestPassword;
  return isLong || fails(PasswordInputField, "Password must be between 6 and 100 characters.");
}

void RegistrationWindow::OnConfirmButtonClicked() {
  // The privacy policy comes first. If it isn't accepted, the form isn't checked, so the user
  // doesn't get two messages at once.
  if (!isPrivacyPolicyAccepted() || !isFilledIn()) return;
  const std::string& password = PasswordInputField->Text();
  const std::string& username = MailOrUsernameInputField->Text();
  const std::string& email = EmailInput->Text();
  // An existing account keeps its display name; only the username, e-mail and password are sent.
  if (currentRegisterType == RegisterType::SetupDozezAccount) {
    return Ask([&] { return account().AddCredentials(username, email, password); });
  }
  const std::string& displayName = DisplayNameInput->Text();
  Ask([&] {
    return account().SignUp({.Username = username,
                             .Email = email,
                             .Password = password,
                             .DisplayName = displayName.empty() && !Kind().ServerChecksForms ? username : displayName,
                             .WantsNews = InformAboutNewsToggle->IsOn()});
  });
}

/// Handles a failed sign-up, and both results of AddCredentials. A successful sign-up is handled as a sign-in.
void RegistrationWindow::requestEnded(bool success, const std::string& errorMessage) {
  // Closed after either result, before the window is left or an error is shown.
  CloseLoadingPopUpWindow();
  if (success) return BackToPreviousWindow();
  ShowOperationFailedPopUpWithServerErrorMessage(errorMessage, [this] { Autofocus(EmailInput); });
}

}  // namespace game
