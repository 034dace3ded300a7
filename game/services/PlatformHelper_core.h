#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/foundation/Enums.h"

namespace game {

enum class OnlineFeatureType : int32_t { None, Basic, Multiplayer };

enum class OnlineFeaturePermissionState : int32_t {
  None,
  Forbidden,
  Veryfing,
  Allowed,
  NetworkNotAvaible,
  Reconnecting,
};

/// What the platform itself says about its user and his words. The stores of this program ask and filter nothing, so
/// every answer is there at once.
struct PlatformHelper_core {
  static constexpr bool WebReferersOn = true;
  static constexpr bool CrossPromotionAllowed = true;
  static constexpr bool ExitButtonRequired = true;

  static bool IsParentalControlEnabled() { return false; }
  static OnlineFeaturePermissionState GetPermissionStateForOnlineFeature(OnlineFeatureType featureType) {
    return featureType == OnlineFeatureType::None ? OnlineFeaturePermissionState::Forbidden
                                                  : OnlineFeaturePermissionState::Allowed;
  }
  static bool IsWordLegalProfanityWise(Language, std::string_view) { return true; }
  static std::string ReplaceProfanity(Language, std::string text) { return text; }
};

}  // namespace game
