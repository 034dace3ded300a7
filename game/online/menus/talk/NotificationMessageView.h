#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/LayoutGroup.h"
#include "game/online/menus/talk/MessageBarView_core.h"

namespace game {

/// A line of a chat, with its author and its age.
class NotificationMessageView : public MessageBarView_core {
public:
  engine::Ref<engine::Label> SendTimeText;
  engine::Ref<engine::Graphic> Background;
  engine::Ref<engine::LayoutGroup> Column;

  void RefreshSendTimeText();

protected:
  void setupView() override;
};

/// A notification, with a button that leads to its room or to the makers' offer.
class NewsMessageView : public NotificationMessageView {
public:
  engine::Ref<engine::Button> ActionButton;
  engine::Ref<engine::Label> ActionText;

protected:
  void OnCreated() override;
  void setupView() override;

private:
  bool canAct() const;
  void act();
};

void BuildNotificationMessageView(engine::Node& node);
void BuildNewsMessageView(engine::Node& node);

}  // namespace game
