#pragma once

#include "game/online/menus/SignInWindow.h"

namespace game {

/// Creates a new account. It can also add a name and a password to the account of a user who could only sign in with a
/// provider (AuthorizationProvider) so far.
class RegistrationWindow : public SignInWindow {
public:
  enum class RegisterType : int32_t { Invalid, FullRegister, SetupDozezAccount };
  static constexpr std::string_view RegisterTypeParamKey = "RegisterType";

  // The fields for the name and the password are those of SignInWindow.
  engine::Ref<CustomInputField_core> EmailInput;
  engine::Ref<CustomInputField_core> DisplayNameInput;
  engine::Ref<engine::Toggle> InformAboutNewsToggle;
  /// Parts that are only shown for new accounts.
  std::vector<engine::Ref<engine::Node>> ForNewAccounts;
  engine::Ref<engine::Label> RegisterOrSetupButtonText;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void begin() override;
  void updateToggles() override;

private:
  /// Whether the form is complete. If not, tells the user what is wrong and selects that field.
  bool isFilledIn();
  void requestEnded(bool success, const std::string& errorMessage);

  RegisterType currentRegisterType = RegisterType::Invalid;
};

}  // namespace game
