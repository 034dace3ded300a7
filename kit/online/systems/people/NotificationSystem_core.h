#pragma once

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/people/INotificationsSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Asks the server every now and then. What it knows of a notification stays as it came.
class NotificationSystem_core : public OnlineSystem_core, public INotificationsSystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void InitSystems(const ISessionProvider_core& session);

  Notifications GetAllPlayerNotifications() const override;
  void MarkAllNotificationsAsSeen() override { RequestMarkAllNotificationsAsSeen(); }
  bool HasAnyUnseenNotifications() const override;

  /// Asks at once, unless it does so already.
  void tryRefreshNotifications();

  /// For developers: prints what the server has.
  Task<> GetNewNotisTest();

private:
  engine::Routine notificationSystemLoop();
  Task<> getAndBroadcastNotifications();
  Task<> RequestMarkAllNotificationsAsSeen();
  /// Those of the user before are nobody's.
  bool areOwn() const;

  const ISessionProvider_core* sessionProvider = nullptr;
  OnlineSystemLoopStatus notificationsLoopStatus = OnlineSystemLoopStatus::Idle;
  std::string owner;
  std::map<std::string, OnlineNotification_core> cachedNotificationsDict;
  bool afterInitialNotifiacationsBroadcast = false;
};

}  // namespace game::online::systems
