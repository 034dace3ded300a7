#pragma once

#include <string_view>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The trading posts at the edge of the board, which ships enter and never leave.
class TradingPostSystem : public engine::System {
public:
  static constexpr int32_t PointsForTradingPost = 7;
  static constexpr int32_t CoinsForFrancincense = 5;  // Misspelt: CoinsForFrankincense.

  Entity CreateTradingPost(std::string_view entityName, TradingPostType tradingPostType);

  std::vector<Entity> GetAllTradingPosts() const;
  Entity GetTradigPostOfType(TradingPostType tradingPostType) const;  // Misspelt: GetTradingPostOfType.
  bool HasPlayerColonistInTradingPost(Entity tradingPostEntity, int32_t playerId) const;
  bool HasPlayerColonistInTradingPostOfType(int32_t playerId, TradingPostType tradingPostType) const;
  int32_t GetTradingPostsPointsForPlayer(int32_t playerId) const;
};

}  // namespace game
