#pragma once

#include <cstdint>
#include <map>
#include <string>

// What the game server keeps of a user's wishes. The names of the fields are those of the JSON.

namespace game::online::systems {

struct PasswordResetRequest {
  std::string email;
};

struct NotificationPreferences {
  /// Bits of NotificationPlatformState.
  int32_t state = 0;
  int32_t platformType = 0;
};
/// By NotificationPlatformType.
using NotificationPlatforms = std::map<int32_t, NotificationPreferences>;

/// By NotificationPlatformType, then by a bit of its state: whether it is on.
using NotificationPlatformChanges = std::map<int32_t, std::map<int32_t, bool>>;
/// They stand in it as a text.
struct NotificationPlatformChangeRequest {
  std::string stringified_notif_platforms_change;
};

}  // namespace game::online::systems
