#pragma once

#include <cstdint>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

/// A team of a team game, as a player sees it who wants to join.
struct TeamData {
  int32_t TeamId = 0;
  game::GroupColor GroupColor = game::GroupColor::Invalid;
  std::vector<PlayerColor> UsedColors;
  std::vector<int32_t> UsedSlotIds;

  friend bool operator==(const TeamData&, const TeamData&) = default;
};

}  // namespace game
