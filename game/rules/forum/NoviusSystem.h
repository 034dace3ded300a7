#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The forum tile Novius: a free house in a brick city.
class NoviusSystem : public PlayableTile<ForumTileType::Novius> {
public:
  void LowerCost(Entity actionEntity, std::vector<CostData>& cost) const;
  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;

private:
  std::vector<Entity> placesFor(int32_t playerId) const;
};

}  // namespace game
