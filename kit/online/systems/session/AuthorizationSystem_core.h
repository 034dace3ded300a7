#pragma once

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Another service by which one can sign in. This is its form where there is none.
class IFacebookAuthorizationProvider {
public:
  virtual ~IFacebookAuthorizationProvider() = default;

  engine::Event<void()> OnUserLoggedToFacebook;

  /// Empty before the sign-in there.
  virtual std::string GetAccesToken() const { return {}; }
  virtual std::string GetFirstName() const { return {}; }
  virtual std::string GetEmail() const { return {}; }
  virtual bool IsFacebookAuthorizationAvailable() const { return false; }
  virtual bool IsLoggedInByFacebook() const { return false; }
  /// Whether it has begun.
  virtual bool Login() { return false; }
  virtual bool Logout() { return false; }
};

/// Keeps the session for all other systems. It lives in memory alone.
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

  // For whoever brings a lost connection back.
  engine::Event<void(const std::string& email, const std::string& password, const std::string& username)> OnConnectUser;
  engine::Event<void(AuthorizationProvider authorizationProvider)> OnConnectUserWithAuthorizationProvider;
  /// Whether the next end of the connection is to be mended.
  engine::Event<void(bool setFlag)> RequestSetNextRenewSessionFlag;

private:
  enum class ProcedureType { SignIn, CreateAccount };

  Task<> connectUser(std::string email, std::string password, std::string username, ProcedureType procedure,
                     std::string displayname);
  Task<> connectUser(AuthorizationProvider authorizationProvider, ProcedureType procedure);
  /// With the session that is there, also with that of an earlier sign-in.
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
