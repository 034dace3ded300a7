#pragma once

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The talk of the players in a room. The master keeps the last of it in the room, for whoever comes later.
class RoomChatHelper_core {
public:
  /// The clock counts milliseconds since 1970, UTC.
  RoomChatHelper_core(online::RoomClient& client, IRooms& rooms, ProfanityHelper_core& profanityHelper,
                      std::function<int64_t()> clock);

  bool SendRoomChatMessage(const std::string& message);
  /// The oldest first.
  std::vector<ChatLine> GetRoomChatHistory() const;
  int GetNumberOfUnreadRoomChatMessagesOfLocalPlayer() const;
  bool UpdateLastSeenRoomChatTimeLocalPlayer();

  engine::Event<void(const std::vector<ChatLine>& lines)> OnNewLines;
  engine::Event<void()> OnHistory;

private:
  void roomChatMessageArrived(int32_t sender, const std::string& message);
  /// As the room has them; nobody has checked them.
  std::vector<ChatLine> readStored() const;
  void check(std::vector<ChatLine> lines, bool areNew);

  online::RoomClient& client;
  IRooms& rooms;
  ProfanityHelper_core& profanityHelper;
  std::function<int64_t()> clock;
  /// Of the room that the user is in.
  std::vector<ChatLine> cachedMessages;
  engine::Subscription subscriptions[3];
};

}  // namespace game
