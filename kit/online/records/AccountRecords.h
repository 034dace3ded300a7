#pragma once

#include <cstdint>
#include <map>
#include <string>

// Requests and settings of a user's own account, as clients and the game server exchange them. The fields are named as
// in the JSON.

namespace game::online::systems {

struct PasswordResetRequest {
  std::string email;
};

struct NotificationPreferences {
  /// The preferences, as bit flags of NotificationPlatformState.
  int32_t state = 0;
  int32_t platformType = 0;
};
/// The notification preferences of a user, by NotificationPlatformType.
using NotificationPlatforms = std::map<int32_t, NotificationPreferences>;

/// Which flags of the preferences to set or clear: by NotificationPlatformType, then by the flag of
/// NotificationPlatformState.
using NotificationPlatformChanges = std::map<int32_t, std::map<int32_t, bool>>;
/// The request to change preferences. Its field holds NotificationPlatformChanges as a JSON text.
struct NotificationPlatformChangeRequest {
  std::string stringified_notif_platforms_change;
};

}  // namespace game::online::systems
