#pragma once

#include <array>
#include <deque>

#include "game/online/menus/talk/PopUpNotificationView.h"

namespace game {

/// Tells of what happens online, for a few seconds each, below each other. More than fit wait.
class PopUpNotificationsPanel : public engine::Component {
public:
  static constexpr size_t MaxNotificationsCountOnScreen = 4;

  engine::Event<void(const NotificationEntry& notification)> OnPopupNotificationClicked;

  void RequestShowNotification(const MessageBar& content);
  size_t WaitingCount() const { return notificationsToDisplay.size(); }

private:
  engine::Routine displayerLoop();
  void showNotificationInEmptySlot();

  std::array<engine::Ref<PopUpNotificationView>, MaxNotificationsCountOnScreen> notificationViews;
  std::deque<MessageBar> notificationsToDisplay;
  engine::RoutineHandle displayer;
};

}  // namespace game
