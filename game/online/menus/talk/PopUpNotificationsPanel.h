#pragma once

#include <deque>
#include <vector>

#include "game/online/menus/talk/PopUpNotificationView.h"

namespace game {

/// Tells of what happens online, for a few seconds each, below each other. More than fit wait.
class PopUpNotificationsPanel : public engine::Component {
public:
  static constexpr size_t MaxNotificationsCountOnScreen = 4;

  engine::Event<void(const NotificationEntry& notification)> OnPopupNotificationClicked;

  /// Where something else says how long it is needed, it stays as long.
  void RequestShowNotification(const MessageBar& content, std::function<bool()> isNeeded = {});
  size_t WaitingCount() const { return notificationsToDisplay.size(); }

private:
  struct Request {
    MessageBar Content;
    std::function<bool()> IsNeeded;
  };

  engine::Routine displayerLoop();
  void showNext();
  /// Puts it into the first gap that is high enough, and returns its place.
  float findPlace(PopUpNotificationView& view);

  /// From the top.
  std::vector<engine::Ref<PopUpNotificationView>> notificationViews;
  std::deque<Request> notificationsToDisplay;
  engine::RoutineHandle displayer;
};

/// In the upper right corner: titles, tabs and the middle of a board stay free.
PopUpNotificationsPanel& AddPopUpNotificationsPanel(engine::Node& area);

}  // namespace game
