#pragma once

#include <cstdint>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

/// A team, as shown to a player who wants to join it.
struct TeamData {
  int32_t TeamId = 0;
  game::GroupColor GroupColor = game::GroupColor::Invalid;
  std::vector<PlayerColor> UsedColors;
  std::vector<int32_t> UsedSlotIds;

  friend bool operator==(const TeamData&, const TeamData&) = default;
};

}  // namespace game
