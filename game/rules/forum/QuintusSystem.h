#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Quintus: buying food at a low price.
class QuintusSystem : public PlayableTile<ForumTileType::Quintus> {
public:
  static constexpr int32_t FoodValue = 2;
  static constexpr int32_t MaxToBuy = 5;

  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
