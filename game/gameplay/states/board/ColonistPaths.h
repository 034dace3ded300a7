#pragma once

#include <utility>
#include <vector>

#include "game/gameplay/states/board/AStar.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// Where the colonists of a player can go now, and on which way, at the price that the rules ask for it.
class ColonistPaths {
public:
  ColonistPaths(const ReadableGame& model, int32_t playerId) : model(model), player(playerId) {}

  /// The places where a colonist of that type may end his move, with the steps to each.
  std::vector<std::pair<Entity, int32_t>> GetAvailableLines(Entity start, int32_t movesLeft, ColonistType type) const;
  /// All places that he passes, with both ends; empty where he can't go there.
  std::vector<Entity> GetPath(Entity start, Entity target, ColonistType type) const;

private:
  MovementMap getConnectionMap(int32_t start, ColonistType type) const;
  bool passesColonistsForFree() const;
  bool canStay(Entity place, ColonistType type) const;

  const ReadableGame& model;
  int32_t player;
};

}  // namespace game
