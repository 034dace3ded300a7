#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game::online::systems {

/// The ways by which the server can notify a user.
enum class NotificationPlatformType : int32_t { Invalid, InGameNotifications, Email, IOSPush, AndroidPush, Steam };

/// Which notifications a user wants to get in one of these ways. The values are bit flags.
enum class NotificationPlatformState : int32_t {
  Invalid = 0,
  Configured = 1,
  GameNotificationsOn = 2,
  GameMarketingNotificationsOn = 4,
  DozezMarketingNotificationsOn = 8,
};

/// The account of the signed-in user. The results of requests follow as events.
class IAccountManagementSystem_core {
public:
  virtual ~IAccountManagementSystem_core() = default;

  /// The e-mail address and the display name of the account. Both are empty until the account is loaded; the first call
  /// starts loading it.
  virtual std::string GetLocalEmail() = 0;
  virtual std::string GetLocalDisplayName() = 0;
  /// Asks for a mail to `email` or, if it is empty, to the account's own address.
  virtual bool SendPasswordResetRequest(const std::string& email) = 0;
  virtual bool SendChangeDisplayNameRequest(const std::string& newDisplayName) = 0;

  virtual bool IsNotificationPlatformConfigured(NotificationPlatformType platformType) const = 0;
  virtual NotificationPlatformState GetNotificationsState(NotificationPlatformType platformType) const = 0;
  /// Switches notifications on or off for one of the ways in which the server can send them. Returns whether a request
  /// was started.
  virtual bool SetNotificationsPlatformState(NotificationPlatformType platformType,
                                             NotificationPlatformState platformState, bool notificationsActive) = 0;
  virtual void ForcePreferencesUpdate() = 0;
  virtual void ForceRegisterForPush() = 0;

  engine::Event<void()> OnDisplayNameChanged;
  engine::Event<void(const std::string& error)> OnChangeDisplayNameFailure;
  engine::Event<void()> OnSendAccountRecoveryEmailSuccess;
  engine::Event<void(const std::string& error)> OnSendAccountRecoveryEmailFailure;
  engine::Event<void()> OnNotificationPrefsUpdated;
  engine::Event<void()> OnDevicePushRegistrationFinished;
};

}  // namespace game::online::systems
