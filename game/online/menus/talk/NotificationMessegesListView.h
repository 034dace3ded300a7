#pragma once

#include "engine/interface/ScrollView.h"
#include "engine/scene/ItemList.h"
#include "game/online/menus/talk/NotificationMessageView.h"

namespace game {

/// A chat, or the news of the user's games: the oldest first, and the end in sight. What is seen counts as read.
class NotificationMessegesListView : public engine::Component {
public:
  enum class ContentType : int32_t { ROOM_CHAT, GLOBAL_CHAT, NOTIFICATIONS };

  ContentType Type = ContentType::ROOM_CHAT;
  engine::Ref<engine::ScrollView> Scrolling;
  engine::Ref<engine::Node> NothingElement;
  engine::ItemList<NotificationMessageView> Bars;

  /// From one of the news.
  engine::Event<void(const std::string& roomId)> JoinToRoomFromChatNewsRequest;

  /// The last one of that room; none elsewhere than in the news.
  NotificationMessageView* GetRoomNotificationIfExists(const std::string& roomId) const;

protected:
  void OnEnabled() override;

private:
  ITalk& talk() const;
  Chat chat() const { return Type == ContentType::ROOM_CHAT ? Chat::Room : Chat::Global; }
  std::vector<MessageBar> getMssagesDefinitions() const;
  void refreshWholeContent(bool leadsToEnd);
  void UpdateReadStateIfVisible();
  engine::Routine refreshLoopCorountime();
  engine::Routine scrollToEnd();
};

}  // namespace game
