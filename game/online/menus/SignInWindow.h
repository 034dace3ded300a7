#pragma once

#include "engine/interface/Toggle.h"
#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Signs users in, and then opens the window that the user wanted. Users who have chosen to stay signed in needn't do
/// anything.
class SignInWindow : public MultiplayerWindowTemplate_core {
public:
  // The parts of the window. All except for the text fields may be missing.
  engine::Ref<CustomInputField_core> MailOrUsernameInputField;
  engine::Ref<CustomInputField_core> PasswordInputField;
  /// The field that is selected when the user presses Enter in the field for his name. If it is missing, the password's
  /// field is selected.
  engine::Ref<CustomInputField_core> FieldAfterName;
  engine::Ref<engine::Toggle> AutoLogInToggle;
  engine::Ref<engine::Toggle> AgreeToPrivacyPolicyToggle;
  engine::Ref<engine::Button> PrivacyPolicyButton;
  engine::Ref<engine::Button> ResetPasswordButton;
  engine::Ref<engine::Button> RegistrationButton;
  struct Provider {
    AuthorizationProvider Id;
    engine::Ref<CustomInteractabilityButton_core> Button;
  };
  std::vector<Provider> Providers;

  engine::Ref<game::SignInWindow> RegistrationWindow;
  engine::Ref<MainMenuWindowTemplate_core> PasswordResetWindow;
  engine::Ref<MainMenuWindowTemplate_core> LobbyWindow;
  /// The window that opens after the next sign-in. If it is missing, the lobby opens.
  engine::Ref<MainMenuWindowTemplate_core> TargetWindowAfterLogin;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnConfirmButtonClicked() override;
  void OnBackButtonClicked() override;
  /// Does nothing, because there is no connection before the sign-in.
  void OnUserDisconnected() override {}

  /// Starts the sign-in. Called when the window is open and the platform allows online play.
  virtual void begin();
  virtual void OnUserLoginOperationResultRecived(bool success, const std::string& errorMessage);  // Misspelt: Received.
  /// Whether the user has accepted the privacy policy. If not, tells him to do so.
  bool isPrivacyPolicyAccepted();
  /// Clears all text fields, so that the next user of this device can't read them.
  void clearFields();
  /// Updates the toggle for the privacy policy, and the buttons that only work once the policy is accepted.
  virtual void updateToggles();

private:
  engine::Routine askForPermission();
  void signInWith(AuthorizationProvider provider);
  /// Stores whether the user wants to stay signed in.
  void saveTogglesSettings();
  void switchToTargetWindow();
  /// Whether the privacy policy is accepted. Also true if there is none.
  bool isPolicyAccepted() const;
};

}  // namespace game
