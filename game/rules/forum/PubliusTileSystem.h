#pragma once

#include "game/rules/forum/PlayableTile.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// A colonist for coins.
class PubliusTileSystem : public PlayableTile<ForumTileType::Publius> {
public:
  static constexpr int32_t AlternativeCosts = 5;
};

}  // namespace game
