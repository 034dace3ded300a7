#pragma once

#include <vector>

#include "game/online/menus/talk/PopUpNotificationView.h"

namespace game {

/// Shows pop-ups about online events one below the other, each for a few seconds. If there are too many, the others
/// wait.
class PopUpNotificationsPanel : public engine::Component {
public:
  static constexpr size_t MaxNotificationsCountOnScreen = 4;

  engine::Event<void(const NotificationEntry& notification)> OnPopupNotificationClicked;

  /// Adds a pop-up. If `isNeeded` is given, the pop-up stays as long as that returns true.
  void RequestShowNotification(const MessageBar& content, std::function<bool()> isNeeded = {});

private:
  struct Request {
    MessageBar Content;
    std::function<bool()> IsNeeded;
  };

  engine::Routine displayerLoop();
  void showNext();
  /// Finds the first gap that is high enough for a pop-up, and returns its vertical position, which is negative below
  /// the upper edge of the panel.
  float findPlace(PopUpNotificationView& view);

  /// The visible pop-ups, from top to bottom.
  std::vector<engine::Ref<PopUpNotificationView>> notificationViews;
  std::vector<Request> notificationsToDisplay;
  engine::RoutineHandle displayer;
};

/// Adds the panel to the upper right corner of an area, where it doesn't cover titles, tabs or the middle of a board.
PopUpNotificationsPanel& AddPopUpNotificationsPanel(engine::Node& area);

}  // namespace game
