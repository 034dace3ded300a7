#include "game/rules/forum/CorneliusScipioSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"

namespace game {

void CorneliusScipioSystem::ChangeCardSlotIfNeeded(int32_t playerId, std::vector<GoodTypeWithQuantity>& cost) const {
  if (!GetWorld().GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::CorneliusScipio)) return;
  for (auto& [good, quantity] : cost) {
    if (good == GoodType::CLOTH) good = GoodType::ANY;
  }
}

}  // namespace game
