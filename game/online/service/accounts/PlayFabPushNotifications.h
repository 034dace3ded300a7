#pragma once

namespace game {

/// Messages that reach a device while the game isn't running. They need a service of the platform, which desktops don't
/// have: no device is registered, and nobody waits for one.
struct PlayFabPushNotifications {
  static constexpr bool IsPushNotificationsSystemEnabledOnCurrentPlatform() { return false; }
};

}  // namespace game
