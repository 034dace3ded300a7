/*
 * Creates the trading posts and answers which of them a player has entered and what they are worth
 * to him. Presence is read from the colonist counts each time, so nothing here needs updating when
 * a ship moves. The lookup by type and the points both go through GetAllTradingPosts and
 * HasPlayerColonistInTradingPost.
 */
#include "game/rules/board/TradingPostSystem.h"

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/PlaceName.h"
#include "game/rules/model/CustomIDSystem.h"

namespace game {

Entity TradingPostSystem::CreateTradingPost(std::string_view entityName, TradingPostType tradingPostType) {
  auto& world = GetWorld();
  const Entity post = world.GetSystem<CustomIDSystem>().CreateEntityWithCustomID<Name, TradingPost>();
  world.Set(post, PlaceName(entityName));
  world.Set(post, TradingPost{tradingPostType});
  world.GetSystem<ColonistHolderSystem>().SetupColonistsHolder(post, ColonistType::SeaColonist);
  return post;
}

std::vector<Entity> TradingPostSystem::GetAllTradingPosts() const {
  return GetWorld().Entities(engine::With<TradingPost>());
}

// The loop does not stop at a match, so the last post of the type would win if there were several.
// Without a match, the result is a null entity.
Entity TradingPostSystem::GetTradigPostOfType(TradingPostType tradingPostType) const {
  Entity found;
  for (const Entity post : GetAllTradingPosts()) {
    if (GetWorld().Get<TradingPost>(post).TradingPostType == tradingPostType) found = post;
  }
  return found;
}

bool TradingPostSystem::HasPlayerColonistInTradingPost(Entity tradingPostEntity, int32_t playerId) const {
  // A negative number stands for no player and gives false before any count is made.
  return playerId >= 0 && GetWorld().GetSystem<ColonistHolderSystem>().GetColonistsCount(
                              tradingPostEntity, ColonistType::SeaColonist, playerId) > 0;
}

bool TradingPostSystem::HasPlayerColonistInTradingPostOfType(int32_t playerId, TradingPostType tradingPostType) const {
  return HasPlayerColonistInTradingPost(GetTradigPostOfType(tradingPostType), playerId);
}

int32_t TradingPostSystem::GetTradingPostsPointsForPlayer(int32_t playerId) const {
  int32_t points = 0;
  for (const Entity post : GetAllTradingPosts()) {
    // A post counts once, however many colonists stand in it: presence in two posts gives 14
    // points.
    if (HasPlayerColonistInTradingPost(post, playerId)) points += PointsForTradingPost;
  }
  return points;
}

}  // namespace game
