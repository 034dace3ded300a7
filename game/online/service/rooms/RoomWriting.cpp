#include "game/online/service/rooms/RoomWriting.h"

#include "game/online/protocol/RoomProperties.h"

namespace game {

namespace {

using Keys = TolvarineMultiplayerConsts;
using online::Dictionary;

}  // namespace

Dictionary PropertiesOfCreation(const NewRoom& room) {
  Dictionary values;
  const auto set = [&values](std::string_view key, online::Value value) {
    values[std::string(key)] = std::move(value);
  };
  set(Keys::RoomOptionsDisplayNameKey, room.DisplayName);
  if (!room.Password.empty()) set(Keys::RoomOptionsPasswordKey, room.Password);
  WriteRoomOptions(room.Options, values);
  return values;
}

bool SendNotificationToPlayerInRoom(online::RoomClient& client, int32_t actor, PushNotificationType type) {
  if (!client.IsInRoom() || actor > Keys::AIPlayerBaseActorID) return false;
  return client.Call("SendNotif", {{"GameId", client.Room()->Name},
                                   {"ActorNr", std::to_string(actor)},
                                   {"NotType", std::to_string(static_cast<int32_t>(type))}});
}

}  // namespace game
