#pragma once

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/people/INotificationsSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Asks the server for the user's notifications every 20 seconds. A notification that is cached already only gets the
/// new mark whether it was seen.
class NotificationSystem_core : public OnlineSystem_core, public INotificationsSystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void InitSystems(const ISessionProvider_core& session);

  Notifications GetAllPlayerNotifications() const override;
  void MarkAllNotificationsAsSeen() override { RequestMarkAllNotificationsAsSeen(); }
  bool HasAnyUnseenNotifications() const override;

  /// Asks the server now, unless a request is still running.
  void tryRefreshNotifications();

  /// For developers: logs the notifications of the server.
  Task<> GetNewNotisTest();

private:
  engine::Routine notificationSystemLoop();
  Task<> getAndBroadcastNotifications();
  Task<> RequestMarkAllNotificationsAsSeen();
  /// Whether the cached notifications belong to the signed-in user.
  bool areOwn() const;

  const ISessionProvider_core* sessionProvider = nullptr;
  OnlineSystemLoopStatus notificationsLoopStatus = OnlineSystemLoopStatus::Idle;
  std::string owner;
  std::map<std::string, OnlineNotification_core> cachedNotificationsDict;
  bool afterInitialNotifiacationsBroadcast = false;
};

}  // namespace game::online::systems
