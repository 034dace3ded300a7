#pragma once

#include "engine/events/Event.h"
#include "kit/online/systems/GameServerClient.h"

namespace game::online::systems {

/// Services by which users can sign in. The values are bit flags.
enum class AuthorizationProvider : int32_t { NoType = 0, Facebook = 1, Apple = 2 };

class ISessionProvider_core {
public:
  virtual ~ISessionProvider_core() = default;
  /// The session of the signed-in user; null before the sign-in.
  virtual const systems::Session* Session() const = 0;
};

/// Signs users in and out. The results follow as events. `error` is the key of a text; it may be empty.
class IAuthorizationSystem_core {
public:
  virtual ~IAuthorizationSystem_core() = default;

  virtual void SignIn(const std::string& email, const std::string& password, const std::string& username) = 0;
  virtual void SignIn(AuthorizationProvider authorizationProvider) = 0;
  virtual void SignOut() = 0;
  virtual void CreateAccount(const std::string& email, const std::string& password, const std::string& username,
                             const std::string& displayname) = 0;
  virtual void CreateAccount(AuthorizationProvider authorizationProvider) = 0;

  /// The user's name and id; both are empty before the sign-in.
  virtual std::string GetLocalUsername() const = 0;
  virtual std::string UserID() const = 0;
  virtual bool IsConnectedAndSignedIn() const = 0;

  engine::Event<void()> OnSignIn;
  engine::Event<void()> OnCreateAccount;
  engine::Event<void()> OnSignOut;
  engine::Event<void(const std::string& error)> OnSignInFailed;
  engine::Event<void(const std::string& error)> OnSignOutFailed;
  engine::Event<void(const std::string& error)> OnCreateAccountFailed;
  engine::Event<void()> OnEstablishConnection;
  engine::Event<void(const std::string& error)> OnEstablishConnectionFailed;
};

}  // namespace game::online::systems
