#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game::online::systems {

/// Ways on which the server reaches a user.
enum class NotificationPlatformType : int32_t { Invalid, InGameNotifications, Email, IOSPush, AndroidPush, Steam };

/// What somebody wants to hear on such a way. The values are bits.
enum class NotificationPlatformState : int32_t {
  Invalid = 0,
  Configured = 1,
  GameNotificationsOn = 2,
  GameMarketingNotificationsOn = 4,
  DozezMarketingNotificationsOn = 8,
};

/// The signed-in user's own account. What a call asks for comes as an event.
class IAccountManagementSystem_core {
public:
  virtual ~IAccountManagementSystem_core() = default;

  /// Both are empty until the account is read.
  virtual std::string GetLocalEmail() = 0;
  virtual std::string GetLocalDisplayName() = 0;
  /// To the account's own address where none is given.
  virtual bool SendPasswordResetRequest(const std::string& email) = 0;
  virtual bool SendChangeDisplayNameRequest(const std::string& newDisplayName) = 0;

  virtual bool IsNotificationPlatformConfigured(NotificationPlatformType platformType) const = 0;
  virtual NotificationPlatformState GetNotificationsState(NotificationPlatformType platformType) const = 0;
  /// False where nothing was sent.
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
