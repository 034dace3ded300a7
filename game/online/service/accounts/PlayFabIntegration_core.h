#pragma once

#include <functional>
#include <set>

#include "game/online/client/Connection.h"
#include "game/online/desk/IAccount.h"

namespace game {

/// The user's account on the server. Messages are keys of texts wherever there is one.
class PlayFabIntegration_core {
public:
  explicit PlayFabIntegration_core(online::Connection& connection) : connection(connection) {}

  /// By which the server knows this installation.
  void SetDevice(std::string mark) { device = std::move(mark); }

  bool IsLoggedIn() const { return !account.Id.empty(); }
  const OwnAccount& Own() const { return account; }
  bool IsOn(AccountSwitch what) const { return switches.contains(what); }

  // Each ends in an event: a login in one of the tokens or in a failure.
  void LoginToPlayFab(const std::string& usernameOrEmail, const std::string& password);
  /// With the token of an earlier login.
  void LoginAgain(const std::string& session);
  void RegisterEmailPlayFabAccountWithUsername(const NewAccount& account);
  void SetupAccountDetails(const std::string& username, const std::string& email, const std::string& password);
  void ChangePassword(const std::string& current, const std::string& future);
  /// What the server says of itself follows, as a changed account.
  void RequestServerFacts();
  const online::ServerFacts& Server() const { return server; }
  void SendAccountRecoveryEmail(const std::string& email);
  void SendChangeDisplayNameRequest(const std::string& newDisplayName);
  /// What IsOn says changes when the server has stored it.
  void Switch(AccountSwitch what, bool on);
  /// The session ends on the server, too; then the handler is called.
  void SignOut(std::function<void()> signedOut);

  /// For the chat again, after the connection was lost.
  void RequestChatToken();

  /// It signs in again, at this server only.
  engine::Event<void(const std::string& session)> OnSessionStarted;
  /// It doesn't sign in any more.
  engine::Event<void()> OnSessionEnded;
  engine::Event<void(const std::string& token)> OnPhotonAuthenticationTokenRecived;
  engine::Event<void(const std::string& token)> OnPhotonChatAuthenticationTokenRecived;
  engine::Event<void(const std::string& message)> OnPlayFabLoginProcessFailed;
  engine::Event<void(const std::string& message)> OnPlayFabRegisterAccountFailed;
  using Result = engine::Event<void(bool success, const std::string& message)>;
  Result OnPlayFabSetupAccountDetailsResultRecived;
  Result OnPlayFabSendAccountRecoveryEmailResultRecived;
  Result OnChangeDisplayNameResultRecived;
  Result OnPasswordChanged;
  engine::Event<void()> OnAccountChanged;

  /// Why the server refused something, as a key of a text wherever there is one.
  static std::string GetErrorMessageForError(const online::Error& error);

private:
  void loginFinished(const online::SignedIn& in);
  void take(const online::Account& info);
  void requestAccountInfo();
  void processUserData(const online::UserData& data);
  void updateUserData(online::UserData values);
  void initializeSharedGroupData();
  void requestTokens();

  online::Connection& connection;
  std::string device;
  OwnAccount account;
  std::set<AccountSwitch> switches;
  online::ServerFacts server;
};

}  // namespace game
