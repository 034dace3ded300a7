#include "kit/online/desk/AccountDesk.h"

#include <algorithm>

#include "game/foundation/GlobalPrefs_core.h"
#include "kit/online/desk/RegexValidation_core.h"

namespace game {

namespace {

using enum online::systems::NotificationPlatformType;
using State = online::systems::NotificationPlatformState;

/// What a switch in the account window changes: the ways of notification (Ways), and their flags (Set). The switch is
/// shown as on if the flag Asked is set.
struct Meaning {
  std::vector<online::systems::NotificationPlatformType> Ways;
  State Asked;
  State Set;
};

const Meaning& meaningOf(AccountSwitch what) {
  static const Meaning Meanings[] = {{{Email}, State::GameNotificationsOn, State::GameNotificationsOn},
                                     {{IOSPush, AndroidPush}, State::GameNotificationsOn, State::GameNotificationsOn},
                                     {{IOSPush, AndroidPush, Email},
                                      State::GameMarketingNotificationsOn,
                                      static_cast<State>(static_cast<int32_t>(State::GameMarketingNotificationsOn) |
                                                         static_cast<int32_t>(State::DozezMarketingNotificationsOn))}};
  return Meanings[static_cast<size_t>(what)];
}

}  // namespace

AccountDesk::AccountDesk(online::systems::OnlineManager_core& systems) : systems(systems) {
  auto& authorization = systems.Authorization;
  listen(authorization.OnEstablishConnection, [this] { onConnected(); });
  listen(authorization.OnEstablishConnectionFailed,
         [this](const std::string&) { finishSignIn(false, "LKey_CouldNotConnectKey"); });
  listen(authorization.OnSignInFailed, [this](const std::string& key) {
    // A running renewal tries again by itself.
    if (!IsSessionRenewing()) finishSignIn(false, key);
  });
  listen(authorization.OnCreateAccountFailed, [this](const std::string& key) {
    signingIn.reset();
    OnSignUpFailed(false, key);
  });
  listen(authorization.OnSignOut, [this] { OnSignedIn(false, {}); });
  listen(authorization.OnSignOutFailed, [this](const std::string& message) {
    mayReturn = true;
    OnSignOutFailed(message);
  });

  auto& renewal = systems.RenewSession;
  listen(renewal.OnDisconnected, [this] {
    isRenewing = IsSessionRenewing();
    rejoinsToRoom = this->systems.Lobby.IsInRoom();
    OnDisconnected();
  });
  listen(renewal.OnRejoinedToRoom, [this] { finishRenewal(true, {}); });
  listen(renewal.OnRejoinedToRoomFailed, [this](const std::string& message) { finishRenewal(false, message); });
  listen(renewal.OnConnectionReestablishFailed, [this](const std::string& message) {
    finishSignIn(false, message);
    finishRenewal(false, message);
  });

  auto& management = systems.AccountManagement;
  listen(management.OnDisplayNameChanged, [this] {
    OnAccountChanged();
    OnDisplayNameChanged(true, {});
  });
  listen(management.OnChangeDisplayNameFailure,
         [this](const std::string& message) { OnDisplayNameChanged(false, message); });
  listen(management.OnSendAccountRecoveryEmailSuccess, [this] { OnRecoveryEmailSent(true, {}); });
  listen(management.OnSendAccountRecoveryEmailFailure,
         [this](const std::string& message) { OnRecoveryEmailSent(false, message); });
  listen(management.OnNotificationPrefsUpdated, [this] { OnAccountChanged(); });
}

OwnAccount AccountDesk::Own() const {
  const auto& authorization = systems.Authorization;
  if (!authorization.Session()) return {};
  const auto username = authorization.GetLocalUsername();
  const auto displayName = systems.AccountManagement.GetLocalDisplayName();
  return {.Id = authorization.UserID(),
          .Username = username,
          .Email = systems.AccountManagement.GetLocalEmail(),
          .DisplayName = displayName.empty() ? username : displayName};
}

// Signing in and out.

bool AccountDesk::SignIn(const std::string& usernameOrEmail, const std::string& password) {
  return signIn({usernameOrEmail, password});
}

bool AccountDesk::signIn(Credentials who) {
  const auto name = RegexValidation_core::ValidateForEmailOrNickname(who.Name);
  if (IsConnected() || !name) return false;
  signingIn = std::move(who);
  systems.Authorization.SignIn(name.Email, signingIn->Password, name.Username);
  return true;
}

bool AccountDesk::SignUp(const NewAccount& account) {
  if (IsConnected()) return false;
  signingIn = {account.Username, account.Password};
  systems.Authorization.CreateAccount(account.Email, account.Password, account.Username, account.DisplayName);
  return true;
}

/// Ends the sign-in, which is complete only when the connection is open.
void AccountDesk::onConnected() {
  mayReturn = true;
  finishSignIn(true, {});
  if (isRenewing && !rejoinsToRoom) finishRenewal(true, {});
}

void AccountDesk::finishSignIn(bool isSignedIn, const std::string& failure) {
  if (!signingIn) return;
  const auto who = *std::exchange(signingIn, std::nullopt);
  if (isSignedIn && !who.Name.empty()) remember(who);
  OnSignedIn(isSignedIn, failure);
  if (!isSignedIn) finishRenewal(false, failure);
}

void AccountDesk::remember(const Credentials& who) {
  auto& prefs = GlobalPrefs_core::Instance();
  const bool isWanted = prefs.AutoLogin.Get();
  prefs.DefaultAuthorizationProviderId.Set(static_cast<int32_t>(AuthorizationProvider::NoType));
  prefs.UsernameForAutologin.Set(isWanted ? who.Name : "");
  prefs.PasswordForAutologin.Set(isWanted ? who.Password : "");
}

bool AccountDesk::SignOut() {
  if (!IsConnected()) return false;
  mayReturn = false;
  remember({});
  systems.Authorization.SignOut();
  return true;
}

// Renewing the session.

bool AccountDesk::RenewSession(bool rejoinToRoom) {
  if (IsConnected()) return false;
  rejoinsToRoom = rejoinToRoom;
  const auto& prefs = GlobalPrefs_core::Instance();
  const Credentials known = {prefs.UsernameForAutologin.Get(), prefs.PasswordForAutologin.Get()};
  const bool isKnown = prefs.AutoLogin.Get() && !known.Password.empty();
  if (mayReturn && systems.RenewSession.RenewSession(rejoinToRoom)) {
    signingIn.emplace();
    isRenewing = true;
  } else {
    isRenewing = !rejoinToRoom && isKnown && signIn(known);
  }
  return isRenewing;
}

void AccountDesk::finishRenewal(bool success, const std::string& message) {
  if (std::exchange(isRenewing, false)) OnSessionRenewed(success, message);
}

// The account.

bool AccountDesk::SendRecoveryEmail(const std::string& email) {
  return systems.AccountManagement.SendPasswordResetRequest(email);
}

bool AccountDesk::ChangeDisplayName(const std::string& name) {
  return IsConnected() && systems.AccountManagement.SendChangeDisplayNameRequest(name);
}

bool AccountDesk::IsOn(AccountSwitch what) const {
  const auto& meaning = meaningOf(what);
  return std::ranges::any_of(meaning.Ways, [&](auto way) {
    const auto state = static_cast<int32_t>(systems.AccountManagement.GetNotificationsState(way));
    return systems.AccountManagement.IsNotificationPlatformConfigured(way) &&
           (state & static_cast<int32_t>(meaning.Asked)) != 0;
  });
}

bool AccountDesk::IsOffered(AccountSwitch what) const {
  return std::ranges::any_of(meaningOf(what).Ways, [this](auto way) {
    return systems.AccountManagement.IsNotificationPlatformConfigured(way);
  });
}

void AccountDesk::RequestServerFacts() {
  if (IsConnected()) systems.AccountManagement.ForcePreferencesUpdate();
}

bool AccountDesk::Switch(AccountSwitch what, bool on) {
  const auto& meaning = meaningOf(what);
  bool isSent = false;
  for (const auto way : meaning.Ways) {
    const bool isConfigured = systems.AccountManagement.IsNotificationPlatformConfigured(way);
    if (isConfigured) isSent |= systems.AccountManagement.SetNotificationsPlatformState(way, meaning.Set, on);
  }
  return isSent && IsConnected();
}

}  // namespace game
