#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Any good pays the bank's cloth.
class CorneliusScipioSystem : public AutomaticTile<ForumTileType::CorneliusScipio> {
public:
  void ChangeCardSlotIfNeeded(int32_t playerId, std::vector<GoodTypeWithQuantity>& cost) const;
};

}  // namespace game
