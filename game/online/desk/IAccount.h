#pragma once

#include <string>

#include "engine/events/Event.h"

// The desk is all that online windows ask. A call that answers false has sent nothing: there is no connection, or it
// makes no sense now. What a call asks for comes later, as an event on the main thread. Messages are what the server
// says, or keys of texts.

namespace game {

/// Who vouches for a user. The numbers are stored.
enum class AuthorizationProvider : int32_t { NoType, Facebook, Apple, Xbox = 4 };

/// What an account can be told about, one switch each.
enum class AccountSwitch : int32_t { EmailNotifications, PushNotifications, News };

struct OwnAccount {
  std::string Id = {};
  /// Empty, like the e-mail address, while the account has only a provider.
  std::string Username = {};
  std::string Email = {};
  std::string DisplayName = {};
};

struct NewAccount {
  std::string Username = {};
  std::string Email = {};
  std::string Password = {};
  std::string DisplayName = {};
  bool WantsNews = false;
};

class IAccount {
public:
  virtual ~IAccount() = default;

  virtual bool IsConnected() const = 0;
  /// The connection is lost or slow, and comes back by itself if it can.
  virtual bool IsServerSilent() const = 0;
  /// Empty before the first sign-in.
  virtual OwnAccount Own() const = 0;
  virtual bool IsOn(AccountSwitch what) const = 0;
  /// The server has a way to tell him.
  virtual bool IsOffered(AccountSwitch what) const = 0;
  /// Asks what the server offers, and what other devices may have switched. Ends in OnAccountChanged.
  virtual void RefreshOffers() = 0;
  /// The page that has to be accepted before one signs in; empty without one.
  virtual std::string PrivacyPolicy() const = 0;
  virtual bool IsProviderAvailable(AuthorizationProvider provider) const = 0;

  virtual bool SignIn(const std::string& usernameOrEmail, const std::string& password) = 0;
  virtual bool SignInWith(AuthorizationProvider provider) = 0;
  virtual bool SignUp(const NewAccount& account) = 0;
  /// Ends in OnSignedIn with a failure, or in OnSignOutFailed.
  virtual bool SignOut() = 0;
  /// Online play is closed. What is remembered of the sign-in stays, for the time when it opens again.
  virtual void Disconnect() = 0;
  virtual bool SendRecoveryEmail(const std::string& email) = 0;

  /// After a disconnection, with what one signed in with last, and back to the room if that is wanted.
  virtual bool RenewSession(bool rejoinToRoom) = 0;
  virtual bool IsSessionRenewing() const = 0;
  /// Why the connection ended last: a key of a text.
  virtual std::string WhyDisconnected() const = 0;

  virtual bool ChangePassword(const std::string& current, const std::string& future) = 0;
  virtual bool ChangeDisplayName(const std::string& name) = 0;
  /// For an account that has only a provider.
  virtual bool AddCredentials(const std::string& username, const std::string& email, const std::string& password) = 0;
  virtual bool Link(AuthorizationProvider provider) = 0;
  virtual bool Switch(AccountSwitch what, bool on) = 0;

  using Result = engine::Event<void(bool success, const std::string& message)>;
  /// Also after a sign-up that went well.
  Result OnSignedIn;
  Result OnSignUpFailed;
  /// He is still there.
  engine::Event<void(const std::string& message)> OnSignOutFailed;
  engine::Event<void()> OnDisconnected;
  Result OnSessionRenewed;
  Result OnRecoveryEmailSent;
  Result OnPasswordChanged;
  Result OnDisplayNameChanged;
  Result OnCredentialsAdded;
  engine::Event<void(AuthorizationProvider provider, bool success, const std::string& message)> OnLinked;
  /// What Own and IsOn say has changed.
  engine::Event<void()> OnAccountChanged;
};

}  // namespace game
