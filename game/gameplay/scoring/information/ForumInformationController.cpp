/*
 * Turns the forum tiles of a player into views with descriptions; list takes its tiles from
 * itemsOf, so that both agree.
 */
#include "game/gameplay/scoring/information/ForumInformationController.h"

#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

std::vector<Entity> ForumInformationController::itemsOf(const ReadableGame& model, int32_t playerId) const {
  const auto* tiles = model.ForumTilesSystem();
  // Without a system for forum tiles the player simply has none, and list adds nothing.
  return tiles ? tiles->GetPlayerForumTiles(playerId) : std::vector<Entity>();
}

void ForumInformationController::list(const ReadableGame& model, int32_t playerId) {
  for (const Entity tile : itemsOf(model, playerId)) {
    const auto shown = model.GetComponentData<ForumTile>(tile);
    auto& view = AddForumTile(addItem(ForumTileSize, DescribeForumTile(shown, model.GetRules())));
    view.Setup(tile);
    view.DisableAllRaycastTargets();
  }
}

}  // namespace game
