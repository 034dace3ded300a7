#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Numerius: coins for provinces with houses.
class NumeriusSystem : public PlayableTile<ForumTileType::Numerius> {
public:
  static constexpr int32_t Coins = 2;
  static constexpr int32_t PerNProvinces = 1;

  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
