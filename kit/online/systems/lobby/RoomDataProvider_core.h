#pragma once

#include "kit/online/systems/lobby/RoomLabels.h"

namespace game::online::systems {

/// Reads the entries of the server's lists of rooms, and adds the game's data to a new room. A game can derive from it
/// to change this.
class RoomDataProvider_core {
public:
  virtual ~RoomDataProvider_core() = default;

  /// Reads a RoomLabel from JSON. If the result is nullopt, the room isn't listed.
  virtual std::optional<RoomLabel_core> GetRoomDataLabelFromLobbyCastedRoom(const std::string& roomId,
                                                                            const std::string& data) const;
  virtual std::optional<SavedRoom_core> GetSavedRoomDataFromCastedRoom(const std::string& roomId,
                                                                       const std::string& data) const;
  virtual RoomLabel_core GetIRoomLabelFromRoomLabel(const std::string& roomId, const RoomLabel& roomLabel) const;
  virtual SavedRoom_core GetSavedRoomDataFromMatchDataInUserGames(const std::string& roomId,
                                                                  const MatchDataInUserGames& data) const;

  virtual void SetCustomRoomCreationData(std::map<std::string, std::string>& roomCreationData,
                                         const RoomPublicCustomData_Core& roomPublicCustomData) const;
};

}  // namespace game::online::systems
