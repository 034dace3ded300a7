#include "game/rules/forum/PlayForumTileSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

bool PlayForumTileSystem::CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) {
  auto& world = GetWorld();
  if (!action.Is<PlayForumTileA>()) return false;
  const Entity tile = action.As<PlayForumTileA>().ChoosenTile;
  return world.Has<ForumTile>(tile) && world.GetSystem<ForumTilesSystem>().CanPlayerPlayThisForumTileNow(
                                           playerId, world.Get<ForumTile>(tile).ForumTileType) == ActionStatus::OK;
}

Entity PlayForumTileSystem::CreateExpectedForAnAction(const engine::Record&, int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    PlayForumTileE{});
}

void PlayForumTileSystem::apply(Entity action) {
  auto& world = GetWorld();
  const Entity tileEntity = world.Get<PlayForumTileA>(action).ChoosenTile;
  const ForumTile tile = world.Get<ForumTile>(tileEntity);
  world.GetSystem<ForumTilesSystem>().PlayCitizenForumTile(action, tile.ForumTileType,
                                                           world.Get<PlayerID>(action).Value);
  if (tile.ForumTilePlayability != ForumTilePlayability::Citizen) return;
  world.Remove<PlayerID>(tileEntity);
  world.GetSystem<AddAndRemoveComponentsSystem>().RemoveComponent<ForumTileInHandTag>(action, tileEntity, true);
}

void PlayForumTileSystem::revert(Entity action) {
  auto& world = GetWorld();
  const Entity tile = world.Get<PlayForumTileA>(action).ChoosenTile;
  if (!world.Has<PlayerID>(tile)) world.Put(tile, world.Get<PlayerID>(action));
}

}  // namespace game
