#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "kit/online/records/NotificationRecords.h"

namespace game::online::systems {

/// Notifications for the user about what happened while he was away.
class INotificationsSystem_core {
public:
  using Notifications = std::vector<OnlineNotification_core>;

  virtual ~INotificationsSystem_core() = default;

  virtual Notifications GetAllPlayerNotifications() const = 0;
  virtual void MarkAllNotificationsAsSeen() = 0;
  virtual bool HasAnyUnseenNotifications() const = 0;

  engine::Event<void(const Notifications& notificationsList)> OnNewNotificationsArrived;
  engine::Event<void(const Notifications& notificationsList)> OnNotificationsReceived;
};

}  // namespace game::online::systems
