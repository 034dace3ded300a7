#pragma once

#include "game/online/client/RoomClient.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The talk of the players in a room. The server keeps the last of it in the room, for whoever comes later.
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
  engine::Event<void(const std::string& message)> OnRefused;

private:
  void roomChatMessageArrived(int32_t sender, const std::string& message);
  /// As the room has them; nobody has checked them.
  std::vector<ChatLine> readStored() const;
  using Handler = std::function<void(const std::vector<ChatLine>& checked)>;
  /// Unless the user has left the room meanwhile.
  void check(std::vector<ChatLine> lines, Handler handler);
  void add(const std::vector<ChatLine>& checked);
  /// The room's last lines that the user hasn't heard yet.
  std::vector<ChatLine> missed(const std::vector<ChatLine>& stored) const;

  online::RoomClient& client;
  IRooms& rooms;
  ProfanityHelper_core& profanityHelper;
  std::function<int64_t()> clock;
  /// Of the room that the user is in.
  std::vector<ChatLine> cachedMessages;
  engine::Subscription subscriptions[4];
};

}  // namespace game
