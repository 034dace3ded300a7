#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/online/menus/talk/MessageBarView_core.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"

namespace game {

/// What a pop-up says: a large picture, and a title, a message or both. One that can be read elsewhere has one line.
class UpperNotificationMessageView : public MessageBarView_core {
public:
  engine::Ref<engine::PictureView> MainImage;

protected:
  void setupView() override;
};

/// A bar that comes, stays for some seconds, and goes. Two of one line fit above the tabs of a menu window.
class PopUpNotificationView : public engine::Element {
public:
  static constexpr float Width = 500;
  static constexpr float SmallestHeight = 73;

  engine::Ref<UpperNotificationMessageView> NotificationMessageView;
  engine::Ref<engine::ElementGroup> MainCanvasGroup;
  engine::Ref<UIOnClickEventDetector> PopupButton;

  /// It stays while that is true, or for some seconds where nothing is asked, and is destroyed at the end.
  engine::Routine PresentPopupNotification(float targetPosition, std::function<bool()> isNeeded);
};

void BuildPopUpNotificationView(engine::Node& node);

}  // namespace game
