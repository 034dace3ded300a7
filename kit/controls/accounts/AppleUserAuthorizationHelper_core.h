#pragma once

#include "engine/events/Event.h"
#include "game/foundation/Credentials.h"

namespace game {

enum class AppleUserCredentialState : int32_t { Revoked, Authorized, NotFound };

/// Signs in with the account of the platform. No supported platform offers that, so requests only return false. The
/// user who signed in last is stored.
class AppleUserAuthorizationHelper_core {
public:
  static constexpr bool ISAppleSignInFeatureAvailable = false;

  static AppleUserAuthorizationHelper_core& Instance();

  AppleUserInfo UserInfo = AppleUserSetting().Get();
  AppleUserCredentialState UserCredentialState{};
  bool WereUserAuthorizedAtLeastOnce() const { return UserInfo.userId.find_first_not_of(' ') != std::string::npos; }

  bool LogIn() { return false; }
  bool GetCredentialState() { return false; }

  // These functions handle the answers of the platform. A `result` of 1 is a success.
  void OnLoginCompleted(int result, const AppleUserInfo& info);
  void OnGetCredentialStateCompleted(AppleUserCredentialState state);

  engine::Event<void(bool success, const std::string& idToken, const std::string& errorMessage)> OnUserSignedIn;
  engine::Event<void(AppleUserCredentialState state)> OnGotCredentialState;
};

}  // namespace game
