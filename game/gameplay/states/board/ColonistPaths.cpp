#include "game/gameplay/states/board/ColonistPaths.h"

#include <algorithm>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/MoveColonistsSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

/// Whether a forum tile lets the player's colonists pass others without spending a step. When the movement has begun,
/// the expected action (the decision that the rules ask for) has a tag for that.
bool ColonistPaths::passesColonistsForFree() const {
  const Entity expected = model.GetExpected(player);
  if (!model.HasComponent<TriggerMoveColonistsE>(expected)) {
    return model.HasComponent<MoveThroughColonistsForFreeTag>(expected);
  }
  return model.ForumTilesSystem() && model.ForumTilesSystem()->HasPlayerTile(player, ForumTileType::CursusArcadius);
}

bool ColonistPaths::canStay(Entity place, ColonistType type) const {
  const auto& holders = model.GetSystem<ColonistHolderSystem>();
  return holders.HasHolderOfType(place, type) &&
         (holders.GetColonistsCount(place, type, -1) == 0 || model.HasComponent<AllowMultipleColonistsTag>(place));
}

MovementMap ColonistPaths::getConnectionMap(int32_t start, ColonistType type) const {
  const auto& moves = model.GetSystem<MoveColonistsSystem>();
  const auto& lines = model.GetSystem<LinesSystem>();
  const auto& board = model.GetSystem<BoardSystem>().Map();
  const bool isFree = passesColonistsForFree();
  MovementMap map(board.ArrSize());
  for (int32_t from = 0; from < map.Size(); ++from) {
    const Entity place = board.ConnectedEntities[from];
    if (from != start && !moves.MayPass(place, type, player)) continue;
    const bool isPassedForFree = isFree && from != start && lines.HasLineAnyColonist(place);
    for (int32_t to = 0; to < map.Size(); ++to) {
      if (!board.ConnectionExists(from, to)) continue;
      map.Connect(from, to, board.GetConnectionLength(from, to) - (isPassedForFree ? 1 : 0));
    }
  }
  return map;
}

std::vector<std::pair<Entity, int32_t>> ColonistPaths::GetAvailableLines(Entity start, int32_t movesLeft,
                                                                         ColonistType type) const {
  std::vector<std::pair<Entity, int32_t>> available;
  const auto& board = model.GetSystem<BoardSystem>();
  const int32_t index = board.GetIndex(start);
  if (index < 0 || movesLeft < 1 ||
      model.GetSystem<ColonistHolderSystem>().GetColonistsCount(start, type, player) < 1) {
    return available;
  }
  const auto layers = AStar::GetAvailablePaths(index, movesLeft, getConnectionMap(index, type));
  for (int32_t steps = 0; steps <= movesLeft; ++steps) {
    for (const int32_t place : layers[steps]) {
      const Entity entity = board.Map().ConnectedEntities[place];
      if (place != index && canStay(entity, type)) available.emplace_back(entity, steps);
    }
  }
  return available;
}

std::vector<Entity> ColonistPaths::GetPath(Entity start, Entity target, ColonistType type) const {
  const auto& board = model.GetSystem<BoardSystem>();
  const int32_t from = board.GetIndex(start);
  const int32_t to = board.GetIndex(target);
  std::vector<Entity> path;
  if (from < 0 || to < 0) return path;
  for (const int32_t place : AStar::GetPath(from, to, getConnectionMap(from, type))) {
    path.push_back(board.Map().ConnectedEntities[place]);
  }
  return path;
}

}  // namespace game
