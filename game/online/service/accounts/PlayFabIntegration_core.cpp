#include "game/online/service/accounts/PlayFabIntegration_core.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/WordFilter.h"

namespace game {

namespace {

using online::AccountError;
using online::Error;

/// The version of the data that is created for a new account.
constexpr int32_t CurrentVersion = 1;

constexpr const char* LanguageKey = "Language";
constexpr const char* InitializedKey = "Initialized";
constexpr const char* InitializedVersionKey = "InitVersion";
constexpr std::pair<AccountSwitch, const char*> SwitchKeys[] = {
    {AccountSwitch::EmailNotifications, "EmailNotification"},
    {AccountSwitch::PushNotifications, "PushNotification"},
    {AccountSwitch::News, "EmailNewsEnabled"},
};

constexpr std::pair<AccountError, const char*> Messages[] = {
    {AccountError::InvalidParameters, "Invalid input parameters."},
    {AccountError::InvalidPassword, "Invalid input parameters."},
    {AccountError::EmailNotAvailable, "EmailAddressNotAvailableKey"},
    {AccountError::UsernameNotAvailable, "Username Not Available"},
    {AccountError::DisplayNameNotAvailable, "Display Name Not Available"},
    {AccountError::NotSignedIn, "LKey_Online_SessionEnded"},
    {AccountError::TooManyTries, "LKey_Online_TooManyTries"},
    {AccountError::NoMail, "LKey_Online_ServerSendsNoMail"},
};

bool isTrue(const std::string& value) {
  return value == "True" || value == "true";
}

}  // namespace

std::string PlayFabIntegration_core::GetErrorMessageForError(const Error& error) {
  if (error.Code == online::Connection::NoConnection) {
    return error.Message == online::Connection::Unproven ? "LKey_Online_ServerUnproven" : "CouldNotConnectKey";
  }
  if (error.Details.size() == 1) return error.Reason();
  const auto* found =
      std::ranges::find(Messages, static_cast<AccountError>(error.Code), [](auto& m) { return m.first; });
  return found == std::end(Messages) ? error.Message : found->second;
}

void PlayFabIntegration_core::LoginToPlayFab(const std::string& usernameOrEmail, const std::string& password) {
  const online::SignIn request{usernameOrEmail, password, device};
  connection.Ask(request, [this](const Error& error, const online::SignedIn& in) {
    if (error) {
      OnPlayFabLoginProcessFailed(GetErrorMessageForError(error));
    } else {
      loginFinished(in);
    }
  });
}

void PlayFabIntegration_core::LoginAgain(const std::string& session) {
  connection.Ask(online::SignInAgain{session}, [this](const Error& error, const online::SignedIn& in) {
    if (error.Code == static_cast<int32_t>(AccountError::NotSignedIn)) OnSessionEnded();
    if (error) {
      OnPlayFabLoginProcessFailed(GetErrorMessageForError(error));
    } else {
      loginFinished(in);
    }
  });
}

void PlayFabIntegration_core::loginFinished(const online::SignedIn& in) {
  take(in.Account);
  OnSessionStarted(in.Token);
  const auto version = in.UserData.find(InitializedVersionKey);
  int32_t initialized = 0;
  if (version != in.UserData.end()) {
    const auto& text = version->second;
    std::from_chars(text.data(), text.data() + text.size(), initialized);
  }
  if (initialized < CurrentVersion) initializeSharedGroupData();
  if (in.UserData.contains(InitializedKey)) {
    processUserData(in.UserData);
  } else {
    Switch(AccountSwitch::PushNotifications, true);
  }
  requestTokens();
}

void PlayFabIntegration_core::RegisterEmailPlayFabAccountWithUsername(const NewAccount& wanted) {
  const online::SignUp request{wanted.Username, wanted.Email, wanted.Password, wanted.DisplayName, device};
  const std::pair same{wanted.Email, wanted.Password};
  const bool isRepeated = std::exchange(lastSignUp, same) == same;
  connection.Ask(request, [this, isRepeated, wanted](const Error& error, const online::SignedIn& in) {
    const bool isRefused = error && error.Code != online::Connection::NoConnection;
    if (isRefused) lastSignUp.reset();
    // The names are taken by the user's own account if the connection was lost before he was signed in to it.
    if (isRefused && isRepeated) return signInInstead(wanted, error);
    if (error) return OnPlayFabRegisterAccountFailed(GetErrorMessageForError(error));
    take(in.Account);
    OnSessionStarted(in.Token);
    initializeSharedGroupData();
    AnalyticsHelper_core::Instance().LogSignUp("Playfab");
    if (wanted.WantsNews) Switch(AccountSwitch::News, true);
    requestTokens();
  });
}

/// Signs in to the account that an earlier request has created. If there is none, tells why the new request has failed.
void PlayFabIntegration_core::signInInstead(const NewAccount& wanted, const Error& refusal) {
  const online::SignIn request{wanted.Email, wanted.Password, device};
  connection.Ask(request, [this, refusal](const Error& error, const online::SignedIn& in) {
    if (error) return OnPlayFabRegisterAccountFailed(GetErrorMessageForError(refusal));
    loginFinished(in);
  });
}

void PlayFabIntegration_core::take(const online::Account& info) {
  account = {info.UserId, info.Username, info.Email, info.DisplayName.empty() ? info.Username : info.DisplayName};
  OnAccountChanged();
}

void PlayFabIntegration_core::requestAccountInfo() {
  connection.Ask(online::GetOwnAccount{}, [this](const Error& error, const online::Account& info) {
    if (!error) take(info);
  });
}

void PlayFabIntegration_core::requestTokens() {
  RequestServerFacts();
  connection.Ask(online::GetServiceToken{online::Service::Rooms}, [this](const Error& error, const std::string& token) {
    if (error) return OnPlayFabLoginProcessFailed(GetErrorMessageForError(error));
    OnPhotonAuthenticationTokenRecived(token);
    RequestChatToken();
    AnalyticsHelper_core::Instance().LogLogin();
  });
}

void PlayFabIntegration_core::RequestChatToken() {
  connection.Ask(online::GetServiceToken{online::Service::Chat}, [this](const Error& error, const std::string& token) {
    if (!error) OnPhotonChatAuthenticationTokenRecived(token);
  });
}

void PlayFabIntegration_core::initializeSharedGroupData() {
  for (const std::string group : {"_ActiveGames", "_Invitations", "_Notifications"}) {
    connection.Ask(online::CreateSharedGroup{account.Id + group}, [this, group](const Error& error, const auto&) {
      if (!error && group == "_ActiveGames") updateUserData({{InitializedKey, "True"}});
    });
  }
  const online::Dictionary version = {{InitializedVersionKey, std::to_string(CurrentVersion)}};
  connection.Ask(online::ExecuteFunction{"SetInitVersionNumber", version}, [](const Error& error, const auto&) {
    if (error) DebugLogger_core::LogError(fmt::format("SetInitVersionNumber: {}", error.Message));
  });
}

void PlayFabIntegration_core::processUserData(const online::UserData& data) {
  const std::string language(LanguageManager::GetEnglishLanguageName(GlobalPrefs_core::Instance().Language()));
  const auto known = data.find(LanguageKey);
  if (known == data.end() || known->second != language) updateUserData({{LanguageKey, language}});
  switches.clear();
  for (const auto& [what, key] : SwitchKeys) {
    const auto value = data.find(key);
    if (value != data.end() && isTrue(value->second)) switches.insert(what);
  }
  OnAccountChanged();
}

void PlayFabIntegration_core::updateUserData(online::UserData values) {
  connection.Ask(online::UpdateUserData{std::move(values)}, [this](const Error& error, const auto&) {
    if (error)
      return DebugLogger_core::LogWarning(
          fmt::format("What the account says of itself wasn't stored: {}", error.Message));
    connection.Ask(online::GetUserData{}, [this](const Error& failed, const online::UserData& data) {
      if (!failed) processUserData(data);
    });
  });
}

void PlayFabIntegration_core::Switch(AccountSwitch what, bool on) {
  if (IsOn(what) == on) return;
  const auto* entry = std::ranges::find(SwitchKeys, what, [](const auto& pair) { return pair.first; });
  updateUserData({{entry->second, on ? "True" : "False"}});
}

void PlayFabIntegration_core::SetupAccountDetails(const std::string& username, const std::string& email,
                                                  const std::string& password) {
  connection.Ask(online::AddUsernameAndPassword{username, email, password},
                 [this](const Error& error, const std::string& name) {
                   if (!error) {
                     account.Username = name;
                     requestAccountInfo();
                   }
                   OnPlayFabSetupAccountDetailsResultRecived(!error, error ? GetErrorMessageForError(error) : "");
                 });
}

void PlayFabIntegration_core::ChangePassword(const std::string& current, const std::string& future) {
  connection.Ask(
      online::ChangePassword{current, future, device}, [this](const Error& error, const online::SignedIn& in) {
        if (!error) OnSessionStarted(in.Token);
        const bool isWrong = error.Code == static_cast<int32_t>(AccountError::InvalidPassword);
        OnPasswordChanged(!error, isWrong ? "LKey_Incorrect password" : error ? GetErrorMessageForError(error) : "");
      });
}

void PlayFabIntegration_core::RequestServerFacts() {
  connection.Ask(online::GetServerFacts{}, [this](const Error& error, const online::ServerFacts& facts) {
    if (error) return;
    server = facts;
    WordFilter::Instance() = WordFilter(facts.OffensiveWords);
    OnAccountChanged();
  });
}

void PlayFabIntegration_core::SendAccountRecoveryEmail(const std::string& email) {
  connection.Ask(online::RecoverPassword{email}, [this](const Error& error, const auto&) {
    OnPlayFabSendAccountRecoveryEmailResultRecived(!error, error ? GetErrorMessageForError(error) : "");
  });
}

void PlayFabIntegration_core::SendChangeDisplayNameRequest(const std::string& newDisplayName) {
  connection.Ask(online::ChangeDisplayName{newDisplayName}, [this](const Error& error, const std::string& name) {
    if (!error) {
      account.DisplayName = name.empty() ? account.Username : name;
      OnAccountChanged();
    }
    OnChangeDisplayNameResultRecived(!error, error ? GetErrorMessageForError(error) : "");
  });
}

void PlayFabIntegration_core::SignOut(std::function<void()> signedOut) {
  account = {};
  connection.Ask(online::SignOut{}, [signedOut = std::move(signedOut)](const Error&, const auto&) { signedOut(); });
}

}  // namespace game
