#pragma once

namespace game {

/// Push notifications, which reach a device while the game isn't running. Desktops have no service for them, so they
/// are always off.
struct PlayFabPushNotifications {
  static constexpr bool IsPushNotificationsSystemEnabledOnCurrentPlatform() { return false; }
};

}  // namespace game
