#include "game/online/server/rooms/RoomChat.h"

#include "game/online/protocol/RoomProperties.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

constexpr int32_t Colors = 6;

/// Counted from 1; 0 without one.
int32_t colorOf(const RoomState& room, int32_t actor) {
  for (int32_t color = 0; color < Colors; ++color) {
    if (Read<int32_t>(room.Properties, IndexedKey(Keys::PlayerColorKey, color)) == actor) return color + 1;
  }
  return 0;
}

/// A free place, or that of the oldest line: whoever reads them puts them in the order of their times.
int32_t nextPlace(const RoomState& room) {
  const auto timeAt = [&room](int32_t place) {
    return Read<int64_t>(room.Properties, IndexedKey(Keys::ChatMessageTimeKey, place));
  };
  int32_t next = 0;
  for (int32_t place = 1; place < Keys::ChatSizeHistory; ++place) next = timeAt(place) < timeAt(next) ? place : next;
  return next;
}

}  // namespace

std::string SpokenIn(const std::vector<RoomChange>& changes) {
  for (const auto& change : changes) {
    const auto* event = std::get_if<RoomEvent>(&change);
    if (event && event->Code == static_cast<uint8_t>(RoomEventCode::ChatMsg)) return event->Content.As<std::string>();
  }
  return {};
}

SetProperties KeepLine(const RoomState& room, int32_t author, const std::string& text, int64_t now) {
  const auto& speaker = *room.FindActor(author);
  const auto place = nextPlace(room);
  return {{{IndexedKey(Keys::ChatMessageKey, place), text},
           {IndexedKey(Keys::ChatMessageActorKey, place), author},
           {IndexedKey(Keys::ChatMessageNickKey, place), speaker.Nickname},
           {IndexedKey(Keys::ChatMessageTimeKey, place), now},
           {IndexedKey(Keys::ChatMessageUserIDKey, place), speaker.UserId},
           {IndexedKey(Keys::ChatMessageActorColorKey, place), colorOf(room, author)}}};
}

}  // namespace game::online
