#include "kit/online/systems/lobby/RoomDataProvider_core.h"

#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

std::optional<RoomLabel_core> RoomDataProvider_core::GetRoomDataLabelFromLobbyCastedRoom(
    const std::string& roomId, const std::string& data) const {
  const auto label = FromJson<RoomLabel>(data);
  return label ? std::optional(GetIRoomLabelFromRoomLabel(roomId, *label)) : std::nullopt;
}

std::optional<SavedRoom_core> RoomDataProvider_core::GetSavedRoomDataFromCastedRoom(const std::string& roomId,
                                                                                    const std::string& data) const {
  const auto room = FromJson<MatchDataInUserGames>(data);
  return room ? std::optional(GetSavedRoomDataFromMatchDataInUserGames(roomId, *room)) : std::nullopt;
}

RoomLabel_core RoomDataProvider_core::GetIRoomLabelFromRoomLabel(const std::string& roomId,
                                                                 const RoomLabel& roomLabel) const {
  return {.roomId = roomId,
          .roomName = roomLabel.name,
          .roomPublicCustomData = roomLabel.customData,
          .timeLimit = roomLabel.timeLimit,
          .maxPlayers = roomLabel.maxPlayers,
          .actorsCount = roomLabel.actorsCount,
          .passwordProtected = roomLabel.passwordProtected,
          .roomLobbyState = roomLabel.lobbyState,
          .roomType = roomLabel.roomType};
}

SavedRoom_core RoomDataProvider_core::GetSavedRoomDataFromMatchDataInUserGames(const std::string& roomId,
                                                                               const MatchDataInUserGames& data) const {
  return {GetIRoomLabelFromRoomLabel(roomId, data.label), data.actorId, data.currentActors, data.moveLimitTimestamp};
}

void RoomDataProvider_core::SetCustomRoomCreationData(std::map<std::string, std::string>& roomCreationData,
                                                      const RoomPublicCustomData_Core& roomPublicCustomData) const {
  if (!roomPublicCustomData.IsThere()) return;
  roomCreationData[std::string(ServerConsts::ROOM_CUSTOM_PUBLIC_GAME_DATA)] = roomPublicCustomData.Json;
}

}  // namespace game::online::systems
