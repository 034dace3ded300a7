#include "game/rules/forum/AutomaticTile.h"

#include "game/rules/model/SourcesSystem.h"

namespace game {

std::vector<Entity> AutomaticTileRules::fromTraders(std::vector<Entity> actions) const {
  const auto& sources = GetWorld().GetSystem<SourcesSystem>();
  std::erase_if(actions, [&](Entity action) { return !sources.HasMercatorSourceOrFishMarketSource(action); });
  return actions;
}

}  // namespace game
