#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/model/LogicConsts.h"

// Sets of players as bit masks: bit p is the player with the id p.

namespace game {

constexpr bool HasPlayer(int32_t players, int32_t playerId) {
  return static_cast<uint32_t>(players) >> (playerId & 31) & 1;
}

constexpr int32_t WithPlayer(int32_t players, int32_t playerId, bool value) {
  const uint32_t bit = uint32_t{1} << (playerId & 31);
  return static_cast<int32_t>(value ? static_cast<uint32_t>(players) | bit : static_cast<uint32_t>(players) & ~bit);
}

/// The player ids in a set, in ascending order.
inline std::vector<int32_t> PlayersIn(int32_t players) {
  std::vector<int32_t> ids;
  for (int32_t id = 0; id < LogicConsts::MaxPlayersNumber; ++id) {
    if (HasPlayer(players, id)) ids.push_back(id);
  }
  return ids;
}

}  // namespace game
