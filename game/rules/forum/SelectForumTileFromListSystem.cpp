#include "game/rules/forum/SelectForumTileFromListSystem.h"

#include <algorithm>

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity SelectForumTileFromListSystem::CreateSelectForumTileFromListExpected(
    int32_t playerId, const std::vector<Entity>& forumTilesToChooseFrom) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected<SelectForumTileFromListE>(
      playerId, ActionSkippability::CantBeSkipped, forumTilesToChooseFrom);
  world.Add<CantUndoTag>(expected);
  return expected;
}

ActionStatus SelectForumTileFromListSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectForumTileFromListE>(action);
  const Entity selected = GetWorld().Get<SelectForumTileFromListA>(action).SelectedTile;
  return std::ranges::find(offered, selected, &SelectForumTileFromListE::ForumTileEntity) == offered.end()
             ? ActionStatus::InvalidSelectedForumTile
             : ActionStatus::OK;
}

void SelectForumTileFromListSystem::apply(Entity action) {
  GetWorld().GetSystem<ForumTilesSystem>().GiveTile(action,
                                                    GetWorld().Get<SelectForumTileFromListA>(action).SelectedTile);
}

}  // namespace game
