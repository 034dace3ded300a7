#pragma once

#include "kit/online/systems/lobby/RoomLabels.h"

namespace game::online::systems {

/// Reads what the server's lists hold, and says what it keeps of a new room. A game with more to say of its rooms
/// derives from it.
class RoomDataProvider_core {
public:
  virtual ~RoomDataProvider_core() = default;

  /// Nothing leaves the room out of the list.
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
