#include "game/online/menus/SignInWindow.h"

#include "engine/network/WebOpener.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void SignInWindow::OnCreated() {
  MultiplayerWindowTemplate_core::OnCreated();
  if (MailOrUsernameInputField) {
    Listen(MailOrUsernameInputField->OnInputFieldSubmit, [this](CustomInputField_core& field) {
      if (!field.Text().empty()) (FieldAfterName ? FieldAfterName : PasswordInputField)->Control::Select();
    });
  }
  Listen(PasswordInputField->OnInputFieldSubmit, [this](CustomInputField_core& field) {
    if (!field.Text().empty()) OnConfirmButtonClicked();
  });
  if (ResetPasswordButton) {
    Listen(ResetPasswordButton->Clicked, [this] {
      RememberSelection(*ResetPasswordButton);
      SwitchToWindow(PasswordResetWindow.Get());
    });
  }
  if (RegistrationButton) {
    Listen(RegistrationButton->Clicked, [this] {
      RememberSelection(*RegistrationButton);
      saveTogglesSettings();
      RegistrationWindow->TargetWindowAfterLogin = TargetWindowAfterLogin;
      SwitchToWindow(RegistrationWindow.Get());
    });
  }
  for (const auto& [who, button] : Providers) {
    Listen(button->Clicked, [this, who = who, button = button] {
      RememberSelection(*button);
      if (isPrivacyPolicyAccepted()) signInWith(who);
    });
  }
  if (AgreeToPrivacyPolicyToggle) {
    Listen(AgreeToPrivacyPolicyToggle->Changed, [this](bool accepted) {
      GlobalPrefs_core::Instance().PrivacyPolicy.Set(accepted);
      updateToggles();
    });
    Listen(PrivacyPolicyButton->Clicked, [this] { engine::WebOpener::OpenURL(account().PrivacyPolicy()); });
  }
}

void SignInWindow::OnEnabled() {
  MultiplayerWindowTemplate_core::OnEnabled();
  if (AutoLogInToggle) AutoLogInToggle->SetOnQuietly(GlobalPrefs_core::Instance().AutoLogin.Get());
  ListenWhileEnabled(account().OnAccountChanged, [this] { updateToggles(); });
  account().RequestServerFacts();
  updateToggles();
  for (const auto& [who, button] : Providers) button->GetNode().SetActive(account().IsProviderAvailable(who));
  ListenWhileEnabled(account().OnSignedIn, &SignInWindow::OnUserLoginOperationResultRecived);
  StartRoutine(askForPermission());
}

/// Clears the password, so that the next user of this device can't read it.
void SignInWindow::OnDisabled() {
  PasswordInputField->SetTextQuietly("");
  MultiplayerWindowTemplate_core::OnDisabled();
}

void SignInWindow::clearFields() {
  for (auto* field : GetNode().FindAllBelow<CustomInputField_core>(engine::Search::All)) field->SetText("");
}

/// Waits until the platform allows online play, for which it may ask the user. Then calls begin(), or closes the window
/// after a refusal.
engine::Routine SignInWindow::askForPermission() {
  auto& platform = PlatformHelper_core::CurrentPlatform();
  const auto isAllowed = [&platform] {
    return platform.GetPermissionStateForOnlineFeature(OnlineFeatureType::Multiplayer) ==
           OnlineFeaturePermissionState::Allowed;
  };
  if (!isAllowed()) {
    ShowLoadingPopUpWindow();
    auto verification = platform.VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType::Multiplayer, false);
    co_await verification;
    CloseLoadingPopUpWindow();
  }
  if (isAllowed()) {
    begin();
  } else {
    OnBackButtonClicked();
  }
}

/// Tries to sign in with the stored session first. If there is none, the user has to fill in the fields.
void SignInWindow::begin() {
  if (account().IsConnected()) return switchToTargetWindow();
  // The main menu may already be signing in (see WaitingGamesNotice).
  if (account().IsSessionRenewing() || account().RenewSession(false)) return ShowLoadingPopUpWindow();
  Autofocus(MailOrUsernameInputField);
}

void SignInWindow::saveTogglesSettings() {
  if (AutoLogInToggle) GlobalPrefs_core::Instance().AutoLogin.Set(AutoLogInToggle->IsOn());
}

bool SignInWindow::isPolicyAccepted() const {
  return account().PrivacyPolicy().empty() || GlobalPrefs_core::Instance().PrivacyPolicy.Get();
}

bool SignInWindow::isPrivacyPolicyAccepted() {
  const bool accepted = isPolicyAccepted();
  const auto leadThere = [this] {
    const auto& toggle = AgreeToPrivacyPolicyToggle;
    if (toggle) toggle->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN);
  };
  if (!accepted) ShowMessage("AcceptPrivacyPolicyFirst", {}, leadThere);
  return accepted;
}

void SignInWindow::OnConfirmButtonClicked() {
  RememberSelection(*ConfirmButton);
  if (!isPrivacyPolicyAccepted()) return;
  saveTogglesSettings();
  if (Kind().ServerChecksForms && MailOrUsernameInputField->Text().empty()) return;
  Ask([&] { return account().SignIn(MailOrUsernameInputField->Text(), PasswordInputField->Text()); });
}

void SignInWindow::OnBackButtonClicked() {
  if (Kind().SignInLeadsToMainMenu) return backToMainMenu();
  BackToPreviousWindow();
}

void SignInWindow::signInWith(AuthorizationProvider provider) {
  saveTogglesSettings();
  Ask([&] { return account().SignInWith(provider); });
}

void SignInWindow::OnUserLoginOperationResultRecived(bool success, const std::string& errorMessage) {
  CloseLoadingPopUpWindow();
  const auto tryAgain = [this] { Autofocus(MailOrUsernameInputField); };
  if (!success && errorMessage.empty()) return tryAgain();
  if (!success) return ShowOperationFailedPopUpWithServerErrorMessage(errorMessage, tryAgain);
  auto& settings = GlobalPrefs_core::Instance();
  settings.WasUserLogedAtLeastOnce.Set(true);
  const std::string& name = MailOrUsernameInputField->Text();
  if (!name.empty()) settings.UsernameForAutologin.Set(settings.AutoLogin.Get() ? name : "");
  switchToTargetWindow();
}

/// Opens the wanted window. Its back button skips the windows for signing in.
void SignInWindow::switchToTargetWindow() {
  auto* target = TargetWindowAfterLogin ? TargetWindowAfterLogin.Get() : LobbyWindow.Get();
  TargetWindowAfterLogin = nullptr;
  clearFields();
  auto* before = PreviousWindow();
  while (auto* signIn = dynamic_cast<SignInWindow*>(before)) {
    signIn->clearFields();
    before = signIn->PreviousWindow();
  }
  if (!target) return backToMainMenu();
  SwitchToWindow(target);
  target->SetPreviousWindow(before);
}

/// Makes the buttons look disabled until the privacy policy is accepted. A user who presses such a button is told to
/// accept the policy.
void SignInWindow::updateToggles() {
  const bool accepted = isPolicyAccepted();
  if (AgreeToPrivacyPolicyToggle) {
    AgreeToPrivacyPolicyToggle->SetOnQuietly(accepted);
    AgreeToPrivacyPolicyToggle->GetNode().SetActive(!account().PrivacyPolicy().empty());
  }
  // Only the sign-in window has a RegistrationButton. In the registration window, ConfirmButton is never fully
  // disabled, and says what is missing.
  if (RegistrationButton && Kind().NeedsPolicyForButtons) ConfirmButton->SetInteractable(accepted);
  ConfirmButton->SetCustomInteractable(accepted);
  for (const auto& [who, button] : Providers) button->SetCustomInteractable(accepted);
}

}  // namespace game
