#pragma once

#include "game/online/desk/IAccount.h"
#include "game/services/platform/MakerPages.h"
#include "kit/online/systems/OnlineManager_core.h"

namespace game {

/// Signs users in by the systems. These bring a lost connection back by themselves.
class AccountDesk : public IAccount {
public:
  explicit AccountDesk(online::systems::OnlineManager_core& systems);

  bool IsConnected() const override { return systems.Authorization.IsConnectedAndSignedIn(); }
  OwnAccount Own() const override;
  bool IsOn(AccountSwitch what) const override;
  bool IsOffered(AccountSwitch what) const override;
  void RefreshOffers() override;
  std::string PrivacyPolicy() const override { return AddressOf(MakerPage::PrivacyPolicy); }

  bool SignIn(const std::string& usernameOrEmail, const std::string& password) override;
  bool SignUp(const NewAccount& account) override;
  bool SignOut() override;
  /// The systems wait for the server themselves.
  void Disconnect() override {}
  bool SendRecoveryEmail(const std::string& email) override;

  /// As who signed in last: in this run or, where the user wants to be signed in by himself, in an earlier one.
  bool RenewSession(bool rejoinToRoom) override;
  bool IsSessionRenewing() const override { return systems.RenewSession.IsTryingToRenewSession(); }
  bool IsServerSilent() const override { return IsSessionRenewing(); }
  std::string WhyDisconnected() const override { return "LKey_YouWereDisconnected"; }

  /// A mail leads to a new one.
  bool ChangePassword(const std::string&, const std::string&) override { return false; }
  bool ChangeDisplayName(const std::string& name) override;
  bool Switch(AccountSwitch what, bool on) override;

  // Nobody vouches for users on a desktop, so each account has an address from the start.
  bool IsProviderAvailable(AuthorizationProvider) const override { return false; }
  bool SignInWith(AuthorizationProvider) override { return false; }
  bool Link(AuthorizationProvider) override { return false; }
  bool AddCredentials(const std::string&, const std::string&, const std::string&) override { return false; }

private:
  struct Credentials {
    std::string Name, Password;
  };

  bool signIn(Credentials who);
  void onConnected();
  void finishSignIn(bool isSignedIn, const std::string& failure);
  void finishRenewal(bool success, const std::string& message);
  void remember(const Credentials& who);

  online::systems::OnlineManager_core& systems;
  /// Who is signing in; empty where the systems know him.
  std::optional<Credentials> signingIn;
  /// Nobody comes back who has signed out.
  bool mayReturn = false;
  bool isRenewing = false;
  /// The renewal ends there.
  bool rejoinsToRoom = false;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
