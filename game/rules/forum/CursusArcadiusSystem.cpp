#include "game/rules/forum/CursusArcadiusSystem.h"

#include <algorithm>

#include "game/rules/board/LinesSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

int32_t CursusArcadiusSystem::GetFreeMovesCount(Entity currentAction, const std::vector<Entity>& lines, int32_t) const {
  if (!GetWorld().Has<MoveThroughColonistsForFreeTag>(currentAction) || lines.size() <= 2) return 0;
  const auto& allLines = GetWorld().GetSystem<LinesSystem>();
  return static_cast<int32_t>(std::count_if(lines.begin() + 1, lines.end() - 1,
                                            [&](Entity line) { return allLines.HasLineAnyColonist(line); }));
}

void CursusArcadiusSystem::AfterActionUpdate(Entity currentAction, int32_t ownerId) {
  noteFreeMoves(currentAction, ownerId);
  for (const Entity move : pending<MoveColonistsE>()) mark<MoveThroughColonistsForFreeTag>(currentAction, move);
}

/// Sets MovedOverColonist in the tag of a move that used free steps. The tag is removed and added again, so that undo
/// restores it: a removed component comes back zeroed, as it was before.
void CursusArcadiusSystem::noteFreeMoves(Entity move, int32_t ownerId) {
  auto& world = GetWorld();
  if (!world.Has<MoveData>(move)) return;
  std::vector<Entity> route;
  for (const auto& [place] : world.GetBuffer<MoveData>(move)) route.push_back(place);
  if (GetFreeMovesCount(move, route, ownerId) == 0) return;
  world.GetSystem<AddAndRemoveComponentsSystem>().RemoveComponent<MoveThroughColonistsForFreeTag>(move, move, true);
  mark(move, move, MoveThroughColonistsForFreeTag{true});
}

}  // namespace game
