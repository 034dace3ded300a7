#pragma once

#include <array>

#include "engine/interface/Toggle.h"
#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Shows the user's account and lets him change it.
class MultiplayerUserAccountWindow : public MultiplayerWindowTemplate_core {
public:
  /// Parts that are only shown for accounts with an e-mail address.
  std::vector<engine::Ref<engine::Node>> ForAccountsWithEmail;
  engine::Ref<engine::Label> UsernameLabel;
  engine::Ref<engine::Label> EmailLabel;
  engine::Ref<CustomInputField_core> DisplayNameInput;
  engine::Ref<engine::Button> ConfirmChangeDisplayNameButton;
  /// The toggles with which the user chooses the kinds of messages that he gets. Indexed by AccountSwitch.
  std::array<engine::Ref<engine::Toggle>, 3> Switches;
  /// A button that adds a provider as another way to sign in.
  struct Provider {
    AuthorizationProvider Id;
    engine::Ref<engine::Button> Button;
  };
  std::vector<Provider> Providers;
  engine::Ref<engine::Button> SignOutButton;
  engine::Ref<engine::Button> NewPasswordButton;
  /// Lets a user who can only sign in with a provider add a name and a password.
  engine::Ref<engine::Button> SetupAccountButton;
  engine::Ref<MainMenuWindowTemplate_core> MultiplayerSetupAccountPanel;
  engine::Ref<MainMenuWindowTemplate_core> ChangePasswordWindow;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConnectionRestored() override { refresh(); }

private:
  void refresh();
  void updateDisplayNameInputValue();
  void sendSwitch(AccountSwitch what, bool on);
  void signOut();
};

}  // namespace game
