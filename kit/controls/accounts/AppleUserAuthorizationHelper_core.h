#pragma once

#include "engine/events/Event.h"
#include "game/foundation/Credentials.h"

namespace game {

enum class AppleUserCredentialState : int32_t { Revoked, Authorized, NotFound };

/// Signs players in with their account of the platform. Platforms of this build have none: its requests do nothing, but
/// it remembers who signed in.
class AppleUserAuthorizationHelper_core {
public:
  static constexpr bool ISAppleSignInFeatureAvailable = false;

  static AppleUserAuthorizationHelper_core& Instance();

  AppleUserInfo UserInfo = AppleUserSetting().Get();
  AppleUserCredentialState UserCredentialState{};
  bool WereUserAuthorizedAtLeastOnce() const { return UserInfo.userId.find_first_not_of(' ') != std::string::npos; }

  bool LogIn() { return false; }
  bool GetCredentialState() { return false; }

  // What the platform answers. A result of 1 is a success.
  void OnLoginCompleted(int result, const AppleUserInfo& info);
  void OnGetCredentialStateCompleted(AppleUserCredentialState state);

  engine::Event<void(bool success, const std::string& idToken, const std::string& errorMessage)> OnUserSignedIn;
  engine::Event<void(AppleUserCredentialState state)> OnGotCredentialState;
};

}  // namespace game
