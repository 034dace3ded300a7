#pragma once

#include "engine/interface/ScrollView.h"
#include "engine/scene/ItemList.h"
#include "game/online/menus/talk/NotificationMessageView.h"

namespace game {

/// The list of a chat's lines or of the notifications, the oldest first. It opens at its end. Everything that it shows
/// counts as read. The name is misspelt: Messages.
class NotificationMessegesListView : public engine::Component {
public:
  enum class ContentType : int32_t { ROOM_CHAT, GLOBAL_CHAT, NOTIFICATIONS };

  ContentType Type = ContentType::ROOM_CHAT;
  engine::Ref<engine::ScrollView> Scrolling;
  engine::Ref<engine::Node> NothingElement;
  engine::ItemList<NotificationMessageView> Bars;

  /// The user wants to join the room of a notification.
  engine::Event<void(const std::string& roomId)> JoinToRoomFromChatNewsRequest;

  /// The last notification about a room; null if there is none, or if the list shows a chat.
  NotificationMessageView* GetRoomNotificationIfExists(const std::string& roomId) const;
  /// The button of the latest notification that has one; null if there is none, or if the list shows a chat.
  engine::Button* LatestButton() const;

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
