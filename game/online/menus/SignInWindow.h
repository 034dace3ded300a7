#pragma once

#include "engine/interface/Toggle.h"
#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Where users enter online play. It signs in by itself whoever wanted that the last time, and leads on to the window
/// that was asked for.
class SignInWindow : public MultiplayerWindowTemplate_core {
public:
  // Its parts. All but the fields may be missing.
  engine::Ref<CustomInputField_core> MailOrUsernameInputField;
  engine::Ref<CustomInputField_core> PasswordInputField;
  /// Usually that of the password.
  engine::Ref<CustomInputField_core> FieldAfterName;
  engine::Ref<engine::Toggle> AutoLogInToggle;
  engine::Ref<engine::Toggle> AgreeToPrivacyPolicyToggle;
  engine::Ref<engine::Button> PrivacyPolicyButton;
  engine::Ref<engine::Button> ResetPasswordButton;
  engine::Ref<engine::Button> RegistrationButton;
  struct Provider {
    AuthorizationProvider Who;
    engine::Ref<CustomInteractabilityButton_core> Button;
  };
  std::vector<Provider> Providers;

  engine::Ref<game::SignInWindow> RegistrationWindow;
  engine::Ref<MainMenuWindowTemplate_core> PasswordResetWindow;
  engine::Ref<MainMenuWindowTemplate_core> LobbyWindow;
  /// Opens after the sign-in, this once. Otherwise it is the lobby.
  engine::Ref<MainMenuWindowTemplate_core> TargetWindowAfterLogin;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  /// Whoever signs in has no connection yet.
  void OnUserDisconnected() override {}

  /// The user may go online.
  virtual void begin();
  virtual void OnUserLoginOperationResultRecived(bool success, const std::string& errorMessage);
  /// Tells the user to accept the privacy policy where he has not.
  bool isPrivacyPolicyAccepted();
  /// What the server offers has changed.
  virtual void updateToggles();

private:
  engine::Routine askForPermission();
  void signInWith(AuthorizationProvider provider);
  void offerToTryAgain(const std::string& errorMessage);
  void switchToTargetWindow();
  /// Also where there is none.
  bool isPolicyAccepted() const;

  /// The running sign-in was started by the window.
  bool autoLoginProceed = false;
};

}  // namespace game
