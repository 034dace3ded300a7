#pragma once

#include <string>

namespace game::online::systems {

/// Data of the game within a record of the second layer of online play, as JSON. The layer and the server pass it on
/// unread; only the game knows its fields. Json is empty if there is none.
struct CustomData {
  std::string Json;

  bool IsThere() const { return !Json.empty(); }
  friend bool operator==(const CustomData&, const CustomData&) = default;
};

using ActorCustomData_Core = CustomData;
using RoomCustomData_Core = CustomData;
using RoomPublicCustomData_Core = CustomData;
using DecisionInRoomDefinitionCustomData_core = CustomData;
using PlayerDecisionCustomData_core = CustomData;
using EndDecisionCustomData_core = CustomData;

}  // namespace game::online::systems
