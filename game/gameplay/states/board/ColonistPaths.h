#pragma once

#include <utility>
#include <vector>

#include "game/gameplay/states/board/AStar.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// Finds the places that a player's colonists can reach now, and the paths to them. Lengths are in steps, as the rules
/// count them.
class ColonistPaths {
public:
  ColonistPaths(const ReadableGame& model, int32_t playerId) : model(model), player(playerId) {}

  /// The places where a colonist of this type can end his move, with the number of steps to each. `movesLeft` is the
  /// number of steps that he can spend.
  std::vector<std::pair<Entity, int32_t>> GetAvailableLines(Entity start, int32_t movesLeft, ColonistType type) const;
  /// The places on the shortest path of a colonist, including the start and the target. Empty if he can't reach the
  /// target.
  std::vector<Entity> GetPath(Entity start, Entity target, ColonistType type) const;

private:
  MovementMap getConnectionMap(int32_t start, ColonistType type) const;
  bool passesColonistsForFree() const;
  bool canStay(Entity place, ColonistType type) const;

  const ReadableGame& model;
  int32_t player;
};

}  // namespace game
