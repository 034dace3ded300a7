#include "game/rules/forum/ForumTilesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

void ForumTilesSystem::CreateAllForumTiles() {}

void ForumTilesSystem::InitActionsAtBegginingOfTheGame() {}

void ForumTilesSystem::ShiftForumTilesIndexes(Entity, bool) {}

bool ForumTilesSystem::HasPlayerTile(int32_t, ForumTileType) const {
  return Unimplemented;
}

bool ForumTilesSystem::WasForumTilePlayedInThisTurn(ForumTileType, int32_t) const {
  return Unimplemented;
}

int32_t ForumTilesSystem::GetBonusPointsFromForumTiles(int32_t) const {
  return Unimplemented;
}

void ForumTilesSystem::UndoResult(Entity) {}

void ForumTilesSystem::AfterActionUpdate(Entity) {}

void ForumTilesSystem::AfterCurrentActionChanged(Entity) {}

}  // namespace game
