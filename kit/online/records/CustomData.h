#pragma once

#include <string>

namespace game::online::systems {

/// What a game adds to a record of this layer, as JSON. The layer and the server carry it as it is; only the game reads
/// it, into a record of its own. Empty where there is none.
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
