#include "game/online/server/rooms/RoomLimits.h"

#include <algorithm>
#include <stdexcept>

#include "game/foundation/StringZipper_core.h"
#include "game/online/protocol/Packing.h"

namespace game::online {

namespace {

using Keys = MultiplayerConsts_core;

constexpr size_t LongestText = 1000;

// In bytes. Real games have 28,000 to 141,000 when they are packed, and real moves about 1,000.
constexpr size_t LargestGame = 500'000;
constexpr size_t LargestUnpackedGame = 16'000'000;
constexpr size_t LargestMove = 20'000;
constexpr size_t LargestEvent = LongestText + 100;
/// Without its saved game.
constexpr size_t LargestRequest = 32'000;
constexpr size_t MostProperties = 100'000;
/// Of one member, until a saved game holds them. The others can still play when he has no more.
constexpr size_t MostUnsavedMoves = 128'000;

bool isTooLong(const Value& value, size_t most) {
  const auto* text = std::get_if<std::string>(&value);
  return text && text->size() > most;
}

bool hasTooLongText(const Dictionary& values) {
  return std::ranges::any_of(values, [](const auto& entry) { return isTooLong(entry.second, LongestText); });
}

size_t sizeOfMovesOf(int32_t author, const RoomState& room) {
  size_t size = 0;
  for (const auto& move : room.Moves) size += move.Author == author ? Pack(move.Content).size() : 0;
  return size;
}

size_t sizeWithoutGame(const Dictionary& properties) {
  size_t size = 0;
  for (const auto& [key, value] : properties) size += key == Keys::LogSaveKey ? 0 : key.size() + Pack(value).size();
  return size;
}

}  // namespace

std::string WhyTooLarge(const Dictionary& created, const std::vector<std::string>& listedKeys) {
  if (Pack(listedKeys).size() > LongestText) return "the lobby doesn't show that much";
  const bool isTooLarge =
      std::ranges::any_of(created, [](const auto& entry) { return isTooLong(entry.second, LongestName); });
  return isTooLarge ? "such a name is too long" : "";
}

std::string WhyTooLarge(const RoomState& room, int32_t author, const RoomRequest& request) {
  size_t games = 0;
  for (const auto& change : request.Changes) {
    if (const auto* properties = std::get_if<SetProperties>(&change)) {
      games += properties->Values.contains(Keys::LogSaveKey);
      if (hasTooLongText(properties->Values)) return "such a text is too long";
    } else if (const auto* actor = std::get_if<SetActorProperties>(&change)) {
      if (hasTooLongText(actor->Values)) return "such a text is too long";
    } else if (const auto* event = std::get_if<RoomEvent>(&change)) {
      const bool isMove = event->Code == static_cast<uint8_t>(RoomEventCode::MadeActions);
      if (Pack(event->Content).size() > (isMove ? LargestMove : LargestEvent)) return "an event isn't that long";
      if (isMove && sizeOfMovesOf(author, room) > MostUnsavedMoves) return "his last moves have to be saved first";
    }
  }
  if (games > 1) return "one saved game at a time";
  const auto* game = SavedGameIn(request);
  const size_t gameSize = game ? game->Data.size() : 0;
  if (gameSize > LargestGame) return "no game is that large";
  const size_t size = Pack(request.Changes).size() - gameSize;
  return size > LargestRequest || size + sizeWithoutGame(room.Properties) > MostProperties ? "too much for a room" : "";
}

const Bytes* SavedGameIn(const RoomRequest& request) {
  for (const auto& change : request.Changes) {
    const auto* properties = std::get_if<SetProperties>(&change);
    if (!properties) continue;
    if (const auto* game = std::get_if<Bytes>(&Find(properties->Values, Keys::LogSaveKey))) return game;
  }
  return nullptr;
}

bool IsSound(const Bytes& savedGame) {
  try {
    return !StringZipper_core::Unzip(savedGame.Data, LargestUnpackedGame).empty();
  } catch (const std::runtime_error&) {
    return false;
  }
}

}  // namespace game::online
