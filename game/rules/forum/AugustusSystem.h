#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Augustus: exchanging other goods for salt.
class AugustusSystem : public PlayableTile<ForumTileType::Augustus> {
public:
  static constexpr int32_t MaxGoods = 2;

  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;
  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
