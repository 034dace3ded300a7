#include "kit/online/systems/session/AuthorizationSystem_core.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

namespace {

/// The record that the server's procedure SetUserLanguage gets. The language is sent as a number.
struct SelectedLanguageData {
  game::Language language;
};

struct ErrorKey {
  std::string_view Message;
  std::string_view Key;
};
constexpr ErrorKey ErrorKeys[] = {
    {"Invalid credentials.", "LKey_Core_Invalid input parameters."},
    {"User account not found.", "LKey_Core_Invalid input parameters."},
    {"Username is already in use.", "LKey_Core_UsernameNotAvailable"},
    {"Invalid email address format.", "LKey_Core_InvalidEmail"},
    {"Username must not contain @.", "LKey_Username must not contain @."},
    {"Username invalid, must be 1-128 bytes.", "LKey_Core_EmptyName"},
    {"Password must be at least 8 characters long.", "LKey_Core_PasswordMustBeAtLeast8ChatactersLong"},
};

std::string lower(std::string text) {
  std::ranges::transform(text, text.begin(), [](char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 'a' - 'A') : letter;
  });
  return text;
}

}  // namespace

void AuthorizationSystem_core::SignIn(const std::string& email, const std::string& password,
                                      const std::string& username) {
  connectUser(email, password, username, ProcedureType::SignIn, {});
}

void AuthorizationSystem_core::SignIn(AuthorizationProvider authorizationProvider) {
  connectUser(authorizationProvider, ProcedureType::SignIn);
}

void AuthorizationSystem_core::CreateAccount(const std::string& email, const std::string& password,
                                             const std::string& username, const std::string& displayname) {
  connectUser(email, password, username, ProcedureType::CreateAccount, displayname);
}

void AuthorizationSystem_core::CreateAccount(AuthorizationProvider authorizationProvider) {
  connectUser(authorizationProvider, ProcedureType::CreateAccount);
}

void AuthorizationSystem_core::SignOut() {
  updateStatus(std::string(ServerConsts::UserStatusOffline));
  disconnectUser();
}

Task<> AuthorizationSystem_core::connectUser(std::string email, std::string password, std::string username,
                                             ProcedureType procedure, std::string displayname) {
  const bool createAccount = procedure == ProcedureType::CreateAccount;
  email = lower(std::move(email));
  OnConnectUser(email, password, username);
  std::string failure;
  try {
    session = co_await client.AuthenticateEmail(email, password, username, createAccount, displayname);
  } catch (const ServerError& error) {
    failure = error.what();
  }
  if (createAccount && failure.empty()) co_await renameAccount(username, displayname);
  if (!failure.empty()) {
    tellFailure(procedure, failure);
  } else if (createAccount) {
    OnCreateAccount();
  } else {
    OnSignIn();
  }
  if (!session) co_return;
  const bool isOpen = co_await connectSocket();
  if (isOpen) co_await sendLanguage();
}

/// Changes the names of the account. If other users have the new names, the old ones stay.
Task<> AuthorizationSystem_core::renameAccount(std::string username, std::string displayname) {
  try {
    co_await client.UpdateAccount(username, displayname);
  } catch (const ServerError& error) {
    DebugLogger_core::LogWarning(error.what());
  }
}

Task<> AuthorizationSystem_core::connectUser(AuthorizationProvider authorizationProvider, ProcedureType procedure) {
  OnConnectUserWithAuthorizationProvider(authorizationProvider);
  if (authorizationProvider != AuthorizationProvider::Facebook) {
    // Other services aren't supported.
    tellFailure(procedure, "");
    co_return;
  }
  std::string token;
  if (auto* provider = facebookAuthorizationProvider) {
    if (!provider->IsLoggedInByFacebook()) provider->Login();
    const bool isThere = provider->IsFacebookAuthorizationAvailable() && provider->IsLoggedInByFacebook();
    if (isThere) token = provider->GetAccesToken();
  }
  std::string failure;
  try {
    session = co_await client.AuthenticateFacebook(token, procedure == ProcedureType::CreateAccount, true);
  } catch (const ServerError& error) {
    failure = error.what();
  }
  if (!failure.empty()) {
    tellFailure(procedure, failure);
  } else if (procedure == ProcedureType::CreateAccount) {
    OnCreateAccount();
  } else {
    OnSignIn();
  }
  if (session) co_await connectSocket();
}

Task<bool> AuthorizationSystem_core::connectSocket() {
  const auto who = *session;
  std::string failure;
  try {
    co_await socket.Connect(who);
  } catch (const ServerError& error) {
    failure = error.what();
  }
  if (!failure.empty()) {
    DebugLogger_core::LogError(fmt::format("The server cannot be reached. Data: {}, Message: {}", "", failure));
    OnEstablishConnectionFailed("");
    co_return false;
  }
  OnEstablishConnection();
  updateStatus(std::string(ServerConsts::UserStatusConnected));
  co_return true;
}

Task<> AuthorizationSystem_core::sendLanguage() {
  const SelectedLanguageData language{GlobalPrefs_core::Instance().Language()};
  const auto payload = ToJson(language);
  try {
    co_await socket.Rpc(std::string(ServerMethodsNames::SetUserLanguage), payload);
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("The user's language cannot be told to the server: {}", error.what()));
  }
}

Task<> AuthorizationSystem_core::disconnectUser() {
  if (!session) co_return;
  RequestSetNextRenewSessionFlag(false);
  bool isSignedOut = true;
  try {
    co_await client.SessionLogout();
  } catch (const ServerError& error) {
    isSignedOut = false;
    DebugLogger_core::LogError(fmt::format("SessionLogoutAsync Failed: {}", error.what()));
  }
  try {
    co_await socket.Close();
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("Socket CloseAsync Failed: {}", error.what()));
  }
  if (!isSignedOut) {
    RequestSetNextRenewSessionFlag(true);
    OnSignOutFailed("Sign Out Failed");
    co_return;
  }
  session.reset();
  OnSignOut();
}

Task<> AuthorizationSystem_core::updateStatus(std::string status) {
  if (!isConnected()) {
    DebugLogger_core::LogError("There is no connection");
    co_return;
  }
  try {
    co_await socket.UpdateStatus(status);
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(error.what());
  }
}

void AuthorizationSystem_core::tellFailure(ProcedureType procedure, const std::string& message) {
  DebugLogger_core::LogWarning(fmt::format("The server cannot be reached. Data: {}, Message: {}", "", message));
  const auto key = GetLocalizationKeyForError(message, procedure);
  if (procedure == ProcedureType::CreateAccount) {
    OnCreateAccountFailed(key);
  } else {
    OnSignInFailed(key);
  }
}

std::string AuthorizationSystem_core::GetLocalizationKeyForError(const std::string& message, ProcedureType procedure) {
  const auto* known = std::ranges::find(ErrorKeys, message, &ErrorKey::Message);
  if (known == std::end(ErrorKeys)) return "LKey_Core_ErrorOccured";
  // When an account is created, the first text means that another user has the e-mail address.
  if (known == ErrorKeys && procedure == ProcedureType::CreateAccount) return "LKey_Core_EmailAddressNotAvailable";
  return std::string(known->Key);
}

}  // namespace game::online::systems
