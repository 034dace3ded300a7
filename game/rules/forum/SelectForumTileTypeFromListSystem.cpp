#include "game/rules/forum/SelectForumTileTypeFromListSystem.h"

#include <algorithm>

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SelectForumTileTypeFromListSystem::CreateSelectForumTileFromListExpected(
    int32_t playerId, const std::vector<ForumTileType>& forumTilesToChooseFrom) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected<SelectForumTileTypeFromListE>(
      playerId, ActionSkippability::CantBeSkipped, forumTilesToChooseFrom);
  world.Add<CantUndoTag>(expected);
  return expected;
}

ActionStatus SelectForumTileTypeFromListSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectForumTileTypeFromListE>(action);
  const ForumTileType selected = GetWorld().Get<SelectForumTileTypeFromListA>(action).SelectedForumTile;
  return std::ranges::find(offered, selected, &SelectForumTileTypeFromListE::ForumTileType) == offered.end()
             ? ActionStatus::InvalidSelectedForumTile
             : ActionStatus::OK;
}

void SelectForumTileTypeFromListSystem::apply(Entity action) {
  auto& forum = GetWorld().GetSystem<ForumTilesSystem>();
  forum.GiveTile(
      action, forum.GetForumTileEntityWithType(GetWorld().Get<SelectForumTileTypeFromListA>(action).SelectedForumTile));
}

}  // namespace game
