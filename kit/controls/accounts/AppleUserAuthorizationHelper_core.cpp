/*
 * Turns the platform's answers about signing in into stored state and events. Both handlers store
 * the answer first and raise their event last, so a listener that reads the shared instance
 * already finds the new value there.
 */
#include "kit/controls/accounts/AppleUserAuthorizationHelper_core.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"

namespace game {

AppleUserAuthorizationHelper_core& AppleUserAuthorizationHelper_core::Instance() {
  static AppleUserAuthorizationHelper_core instance;
  return instance;
}

void AppleUserAuthorizationHelper_core::OnLoginCompleted(int result, const AppleUserInfo& info) {
  UserInfo = info;
  AppleUserSetting().Set(info);
  const bool success = result == 1;
  // An error of nothing but spaces counts as missing, so a failure without a reason gets a
  // fallback text.
  const bool isSilent = info.error.find_first_not_of(' ') == std::string::npos;
  const std::string error = !success && isSilent ? "Unkown error" : info.error;
  if (!success) DebugLogger_core::LogError(fmt::format("Signing in with the platform failed: {}", error));
  OnUserSignedIn(success, info.idToken, error);
}

void AppleUserAuthorizationHelper_core::OnGetCredentialStateCompleted(AppleUserCredentialState state) {
  UserCredentialState = state;
  OnGotCredentialState(state);
}

}  // namespace game
