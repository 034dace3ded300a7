#include "game/online/service/rooms/RoomWriting.h"

#include <algorithm>

#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/SeatColors.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

namespace {

using Keys = TolvarineMultiplayerConsts;
using online::Dictionary;
using online::IndexedKey;
using online::Read;

int32_t shortId(const Seat& seat) {
  return seat.ActorID - Keys::AIPlayerBaseActorID;
}

int32_t aiPlayersIn(const online::RoomState& room) {
  return Read<int32_t>(room.Properties, Keys::AIPlayersCountKey);
}

/// It stands at the end of the list.
void addToList(const online::RoomState& room, const Seat& seat, Dictionary& values) {
  const int32_t count = aiPlayersIn(room);
  values[std::string(Keys::AIPlayersCountKey)] = count + 1;
  values[IndexedKey(Keys::AIPlayersActorIDsKey, count)] = shortId(seat);
}

}  // namespace

Dictionary PropertiesOfCreation(const NewRoom& room, int64_t now) {
  Dictionary values;
  const auto set = [&values](std::string_view key, online::Value value) {
    values[std::string(key)] = std::move(value);
  };
  set(Keys::RoomOptionsDisplayNameKey, room.DisplayName);
  if (!room.Password.empty()) set(Keys::RoomOptionsPasswordKey, room.Password);
  set(Keys::GameLastMoveTimestampKey, now);
  set(Keys::AIPlayersCountKey, 0);
  WriteRoomOptions(room.Options, values);
  for (int32_t color = 0; color < MaxPlayersNumber; ++color) values[IndexedKey(Keys::PlayerColorKey, color)] = 0;
  return values;
}

std::vector<std::string> ListedKeysOf(const Dictionary& properties) {
  std::vector<std::string> keys;
  for (const auto& property : online::RoomProperties()) {
    if (property.Listed && properties.contains(property.Key)) keys.emplace_back(property.Key);
  }
  return keys;
}

int32_t NextAIActorID(const online::RoomState& room) {
  const int32_t count = aiPlayersIn(room);
  const auto last = count < 1 ? 0 : Read<int32_t>(room.Properties, IndexedKey(Keys::AIPlayersActorIDsKey, count - 1));
  return Keys::AIPlayerBaseActorID + last + 1;
}

Dictionary PropertiesOfAISeat(const Seat& seat) {
  Dictionary values = {{IndexedKey(Keys::AIPlayerNameKey, shortId(seat)), seat.Nickname},
                       {IndexedKey(Keys::AIPlayerType, shortId(seat)), seat.PlayerType},
                       {IndexedKey(Keys::AIPlayerInGameIDKey, shortId(seat)), seat.PlayerInGameID}};
  if (seat.PlayerColor != PlayerColor::Invalid) {
    values[IndexedKey(Keys::PlayerColorKey, EnumsLogic::ToIndex(seat.PlayerColor))] = seat.ActorID;
  }
  if (seat.SlotId >= 0) values[IndexedKey(Keys::PlayerSlotKey, seat.SlotId)] = seat.ActorID;
  return values;
}

Dictionary PropertiesOfNewAISeat(const online::RoomState& room, const Seat& seat) {
  Dictionary values = PropertiesOfAISeat(seat);
  addToList(room, seat, values);
  return values;
}

Dictionary PropertiesOfDeletedAISeat(const online::RoomState& room, const Seat& seat) {
  Dictionary values;
  for (const auto& [key, value] : PropertiesOfAISeat(seat)) values[key] = {};
  // The others move up.
  const int32_t count = aiPlayersIn(room);
  const auto at = [&room](int32_t position) {
    return Read<int32_t>(room.Properties, IndexedKey(Keys::AIPlayersActorIDsKey, position));
  };
  int32_t position = 0;
  while (position < count && at(position) != shortId(seat)) ++position;
  for (; position < count - 1; ++position) values[IndexedKey(Keys::AIPlayersActorIDsKey, position)] = at(position + 1);
  values[IndexedKey(Keys::AIPlayersActorIDsKey, count - 1)] = {};
  values[std::string(Keys::AIPlayersCountKey)] = count - 1;
  return values;
}

Dictionary PropertiesOfConversion(const online::RoomState& room, const Seat& seat) {
  Seat successor = seat;
  successor.ActorID = NextAIActorID(room);
  successor.PlayerType = PlayerType::AIHard;
  Dictionary values = PropertiesOfAISeat(successor);
  addToList(room, successor, values);
  values[IndexedKey(Keys::KickedActorsKey, shortId(successor))] = true;
  values[IndexedKey(Keys::AIPlayerActorIDBeforeKickKey, shortId(successor))] = seat.ActorID;
  values[IndexedKey(Keys::PlayerInGameIDKey, seat.ActorID)] = -1;
  return values;
}

Dictionary PropertiesOfStart(const online::RoomState& room, const std::vector<Seat>& players) {
  Dictionary values;
  for (const Seat& seat : players) {
    if (seat.IsAI()) {
      values[IndexedKey(Keys::AIPlayerNameKey, shortId(seat))] = seat.Nickname;
      values[IndexedKey(Keys::AIPlayerInGameIDKey, shortId(seat))] = seat.PlayerInGameID;
    } else {
      values[IndexedKey(Keys::PlayerInGameIDKey, seat.ActorID)] = seat.PlayerInGameID;
      values[IndexedKey(Keys::ActorRequestedRestart, seat.ActorID)] = false;
      values[IndexedKey(Keys::PlayerReadyKey, seat.ActorID)] = false;
    }
    if (seat.PlayerColor == PlayerColor::Invalid) continue;
    values[IndexedKey(Keys::PlayerColorKey, EnumsLogic::ToIndex(seat.PlayerColor))] = seat.ActorID;
  }
  if (room.Properties.contains(Keys::RestartedGameKey)) values[std::string(Keys::RestartedGameKey)] = false;
  return values;
}

bool SendNotificationToPlayerInRoom(online::RoomClient& client, int32_t actor, PushNotificationType type) {
  if (!client.IsInRoom() || actor > Keys::AIPlayerBaseActorID) return false;
  return client.Call("SendNotif", {{"GameId", client.Room()->Name},
                                   {"ActorNr", std::to_string(actor)},
                                   {"NotType", std::to_string(static_cast<int32_t>(type))}});
}

}  // namespace game
