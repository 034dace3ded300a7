#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/GoodType.h"

namespace game {

/// The forum tile Commodus: tools for provinces with houses.
class CommodusSystem : public PlayableTile<ForumTileType::Commodus> {
public:
  static constexpr auto GoodType = game::GoodType::TOOL;
  static constexpr int32_t GoodCount = 1;
  static constexpr int32_t PerNProvinces = 3;

  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
