#pragma once

#include <functional>
#include <set>

#include "game/online/client/Connection.h"
#include "game/online/desk/IAccount.h"

namespace game {

/// The user's account on the server: sends the requests for it. The `message` of an event is the key of a text if there
/// is one for the error, and otherwise the server's own text.
class PlayFabIntegration_core {
public:
  explicit PlayFabIntegration_core(online::Connection& connection) : connection(connection) {}

  /// Sets the secret by which the server recognises this installation (SignIn::Device).
  void SetDevice(std::string mark) { device = std::move(mark); }

  bool IsLoggedIn() const { return !account.Id.empty(); }
  const OwnAccount& Own() const { return account; }
  bool IsOn(AccountSwitch what) const { return switches.contains(what); }

  // The result of each call comes as an event. A login ends in OnPhotonAuthenticationTokenRecived or in
  // OnPlayFabLoginProcessFailed.
  void LoginToPlayFab(const std::string& usernameOrEmail, const std::string& password);
  /// Signs in with the token of an earlier login (see OnSessionStarted).
  void LoginAgain(const std::string& session);
  void RegisterEmailPlayFabAccountWithUsername(const NewAccount& account);
  void SetupAccountDetails(const std::string& username, const std::string& email, const std::string& password);
  void ChangePassword(const std::string& current, const std::string& future);
  /// Requests the facts that Server() returns. Ends in OnAccountChanged.
  void RequestServerFacts();
  const online::ServerFacts& Server() const { return server; }
  void SendAccountRecoveryEmail(const std::string& email);
  void SendChangeDisplayNameRequest(const std::string& newDisplayName);
  /// Stores a switch on the server. IsOn returns the new value as soon as the server has stored it.
  void Switch(AccountSwitch what, bool on);
  /// Ends the session on the server, and then calls `signedOut`, also after an error.
  void SignOut(std::function<void()> signedOut);

  /// Requests a new token for the chat, after the connection was lost.
  void RequestChatToken();

  /// The server has started a session. `session` is its token for LoginAgain, which only this server accepts.
  engine::Event<void(const std::string& session)> OnSessionStarted;
  /// The token of the session is no longer valid.
  engine::Event<void()> OnSessionEnded;
  engine::Event<void(const std::string& token)> OnPhotonAuthenticationTokenRecived;  // Misspelt: Received.
  engine::Event<void(const std::string& token)> OnPhotonChatAuthenticationTokenRecived;
  engine::Event<void(const std::string& message)> OnPlayFabLoginProcessFailed;
  engine::Event<void(const std::string& message)> OnPlayFabRegisterAccountFailed;
  using Result = engine::Event<void(bool success, const std::string& message)>;
  Result OnPlayFabSetupAccountDetailsResultRecived;  // Misspelt: OnPlayFabSetupAccountDetailsResultReceived.
  Result OnPlayFabSendAccountRecoveryEmailResultRecived;
  Result OnChangeDisplayNameResultRecived;
  Result OnPasswordChanged;
  engine::Event<void()> OnAccountChanged;

  /// The message for an error: the key of a text if there is one, otherwise the text of the server.
  static std::string GetErrorMessageForError(const online::Error& error);

private:
  void loginFinished(const online::SignedIn& in);
  void signInInstead(const NewAccount& wanted, const online::Error& refusal);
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
  /// The e-mail address and the password of the last sign-up that the server hasn't refused.
  std::optional<std::pair<std::string, std::string>> lastSignUp;
};

}  // namespace game
