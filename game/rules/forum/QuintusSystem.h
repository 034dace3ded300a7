#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Quintus: buying food at a low price.
class QuintusSystem : public PlayableTile<ForumTileType::Quintus> {
public:
  static constexpr int32_t FoodValue = 2;
  static constexpr int32_t MaxToBuy = 5;

  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
