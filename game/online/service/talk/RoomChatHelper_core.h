#pragma once

#include "game/online/client/RoomClient.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The talk of the players in a room. The server keeps the last of it in the room, for whoever comes later.
class RoomChatHelper_core {
public:
  RoomChatHelper_core(online::RoomClient& client, ProfanityHelper_core& profanityHelper);

  bool SendRoomChatMessage(const std::string& message);
  /// The oldest first.
  std::vector<ChatLine> GetRoomChatHistory() const;
  int GetNumberOfUnreadRoomChatMessagesOfLocalPlayer() const;
  bool UpdateLastSeenRoomChatTimeLocalPlayer();

  engine::Event<void(const std::vector<ChatLine>& lines)> OnNewLines;
  engine::Event<void()> OnHistory;
  engine::Event<void(const std::string& message)> OnRefused;

private:
  /// Those of the room that the user hasn't heard yet.
  void addNewLines();
  /// As the room has them; nobody has checked them.
  std::vector<ChatLine> readStored() const;
  using Handler = std::function<void(const std::vector<ChatLine>& checked)>;
  /// Unless the user has left the room meanwhile.
  void check(std::vector<ChatLine> lines, Handler handler);
  void add(const std::vector<ChatLine>& checked);

  online::RoomClient& client;
  ProfanityHelper_core& profanityHelper;
  /// Of the room that the user is in.
  std::vector<ChatLine> cachedMessages;
  engine::Subscription subscriptions[4];
};

}  // namespace game
