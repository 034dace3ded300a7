#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"

namespace game {

/// The button that opens the chat window. Its badge shows that there is something unread.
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

/// Adds the button to a row.
ShowChatAndNotificationsButtonManager& AddShowChatButton(engine::Node& row);

}  // namespace game
