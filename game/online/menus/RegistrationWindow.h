#pragma once

#include "game/online/menus/SignInWindow.h"

namespace game {

/// Makes a new account, or gives one that has only a provider a name and a password.
class RegistrationWindow : public SignInWindow {
public:
  enum class RegisterType : int32_t { Invalid, FullRegister, SetupDozezAccount };
  static constexpr std::string_view RegisterTypeParamKey = "RegisterType";

  // Its name is the field that the sign-in has, too.
  engine::Ref<CustomInputField_core> EmailInput;
  engine::Ref<CustomInputField_core> DisplayNameInput;
  engine::Ref<engine::Toggle> InformAboutNewsToggle;
  /// Only a new account needs these.
  std::vector<engine::Ref<engine::Node>> ForNewAccounts;
  engine::Ref<engine::Label> RegisterOrSetupButtonText;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void begin() override;
  void updateToggles() override;

private:
  /// Tells the user what the server would refuse, and leads him there.
  bool isFilledIn();
  void requestEnded(bool success, const std::string& errorMessage);

  RegisterType currentRegisterType = RegisterType::Invalid;
};

}  // namespace game
