#include "game/online/server/rooms/RoomChat.h"

#include <algorithm>
#include <array>

#include "game/online/protocol/RoomProperties.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

/// Where and with which time the next message is stored. Clients sort the messages by their times.
struct Place {
  /// The number of the place in the room's properties: a free one, or the one with the oldest message.
  int32_t Number = 0;
  /// The time of the message, in milliseconds since 1970. It is later than the times of all other messages.
  int64_t Time = 0;
};

Place nextPlace(const RoomState& room, int64_t now) {
  std::array<int64_t, Keys::ChatSizeHistory> times;
  for (int32_t place = 0; place < Keys::ChatSizeHistory; ++place) {
    times[place] = Read<int64_t>(room.Properties, IndexedKey(Keys::ChatMessageTimeKey, place));
  }
  const auto [oldest, newest] = std::ranges::minmax_element(times);
  return {static_cast<int32_t>(oldest - times.begin()), std::max(now, *newest + 1)};
}

}  // namespace

std::string ChatMessageIn(const std::vector<RoomChange>& changes) {
  const auto* said = FindEvent(changes, RoomEventCode::ChatMsg);
  return said ? said->Content.As<std::string>() : std::string();
}

SetProperties StoreChatMessage(const RoomState& room, int32_t author, const std::string& text, int64_t now) {
  const auto& speaker = *room.FindActor(author);
  const auto [place, time] = nextPlace(room, now);
  return {{{IndexedKey(Keys::ChatMessageKey, place), text},
           {IndexedKey(Keys::ChatMessageActorKey, place), author},
           {IndexedKey(Keys::ChatMessageNickKey, place), speaker.Nickname},
           {IndexedKey(Keys::ChatMessageTimeKey, place), time},
           {IndexedKey(Keys::ChatMessageUserIDKey, place), speaker.UserId},
           {IndexedKey(Keys::ChatMessageActorColorKey, place), ColorOf(room, author)}}};
}

}  // namespace game::online
