#pragma once

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Sign-in by another service, such as a social network. This base class stands for a service that isn't available.
class IFacebookAuthorizationProvider {
public:
  virtual ~IFacebookAuthorizationProvider() = default;

  engine::Event<void()> OnUserLoggedToFacebook;

  /// The user's access token and first name at the service. Both are empty until he has signed in there.
  virtual std::string GetAccesToken() const { return {}; }  // Misspelt: GetAccessToken.
  virtual std::string GetFirstName() const { return {}; }
  virtual std::string GetEmail() const { return {}; }
  virtual bool IsFacebookAuthorizationAvailable() const { return false; }
  virtual bool IsLoggedInByFacebook() const { return false; }
  /// Starts to sign the user in or out. Returns whether the request was started.
  virtual bool Login() { return false; }
  virtual bool Logout() { return false; }
};

/// Signs users in and out, and keeps the session for all other systems. The session isn't stored on disk.
class AuthorizationSystem_core : public OnlineSystem_core,
                                 public IAuthorizationSystem_core,
                                 public ISessionProvider_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void initInject(IFacebookAuthorizationProvider& provider) { facebookAuthorizationProvider = &provider; }

  void SignIn(const std::string& email, const std::string& password, const std::string& username) override;
  void SignIn(AuthorizationProvider authorizationProvider) override;
  void SignOut() override;
  void CreateAccount(const std::string& email, const std::string& password, const std::string& username,
                     const std::string& displayname) override;
  void CreateAccount(AuthorizationProvider authorizationProvider) override;
  std::string GetLocalUsername() const override { return session ? session->Username : ""; }
  std::string UserID() const override { return session ? session->UserId : ""; }
  bool IsConnectedAndSignedIn() const override { return isConnected() && session; }
  const systems::Session* Session() const override { return session ? &*session : nullptr; }

  // These events tell RenewSessionSystem_core how to sign in again after a lost connection.
  engine::Event<void(const std::string& email, const std::string& password, const std::string& username)> OnConnectUser;
  engine::Event<void(AuthorizationProvider authorizationProvider)> OnConnectUserWithAuthorizationProvider;
  /// Tells whether the session is to be renewed when the connection ends the next time.
  engine::Event<void(bool setFlag)> RequestSetNextRenewSessionFlag;

private:
  enum class ProcedureType { SignIn, CreateAccount };

  Task<> connectUser(std::string email, std::string password, std::string username, ProcedureType procedure,
                     std::string displayname);
  Task<> connectUser(AuthorizationProvider authorizationProvider, ProcedureType procedure);
  /// Opens the connection with the present session, which may come from an earlier sign-in. Returns whether the
  /// connection is open.
  Task<bool> connectSocket();
  Task<> renameAccount(std::string username, std::string displayname);
  Task<> sendLanguage();
  Task<> disconnectUser();
  Task<> updateStatus(std::string status);
  void tellFailure(ProcedureType procedure, const std::string& message);
  static std::string GetLocalizationKeyForError(const std::string& message, ProcedureType procedure);

  std::optional<systems::Session> session;
  IFacebookAuthorizationProvider* facebookAuthorizationProvider = nullptr;
};

}  // namespace game::online::systems
