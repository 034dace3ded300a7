#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The forum tile Cornelius Scipio: in the card bank, any good can be paid in place of cloth.
class CorneliusScipioSystem : public AutomaticTile<ForumTileType::CorneliusScipio> {
public:
  void ChangeCardSlotIfNeeded(int32_t playerId, std::vector<GoodTypeWithQuantity>& cost) const;
};

}  // namespace game
