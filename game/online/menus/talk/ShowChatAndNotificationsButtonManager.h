#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"

namespace game {

/// Makes a button open the chat. Its badge says that there is something unread.
class ShowChatAndNotificationsButtonManager : public engine::Component {
public:
  engine::Ref<engine::ElementGroup> MainContentCanvasGroup;
  engine::Ref<engine::Node> Badge;

  engine::Event<void()> OnShowChatAndNotificationsButtonClicked;

  void SetVisible(bool visible);
  void SetBadgeVisibility(bool visible) { Badge->SetActive(visible); }

protected:
  void OnCreated() override;
};

/// To a row of buttons.
ShowChatAndNotificationsButtonManager& AddShowChatButton(engine::Node& row);

}  // namespace game
