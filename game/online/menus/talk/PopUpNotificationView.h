#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/online/menus/talk/MessageBarView_core.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"

namespace game {

/// The content of a pop-up: a large picture, and a title, a message or both. Messages that can also be read in the chat
/// window are cut to one line.
class UpperNotificationMessageView : public MessageBarView_core {
public:
  engine::Ref<engine::PictureView> MainImage;

protected:
  void setupView() override;
};

/// A pop-up that appears, stays for some seconds and disappears. Two pop-ups with one line each fit above the tabs of a
/// window.
class PopUpNotificationView : public engine::Element {
public:
  static constexpr float Width = 500;
  static constexpr float SmallestHeight = 73;

  engine::Ref<UpperNotificationMessageView> NotificationMessageView;
  engine::Ref<engine::ElementGroup> MainCanvasGroup;
  engine::Ref<UIOnClickEventDetector> PopupButton;

  /// Shows the pop-up while `isNeeded` returns true, or for some seconds if `isNeeded` is empty. Then destroys it.
  /// `targetPosition` is its vertical position, which is negative below the upper edge of the panel.
  engine::Routine PresentPopupNotification(float targetPosition, std::function<bool()> isNeeded);
};

void BuildPopUpNotificationView(engine::Node& node);

}  // namespace game
