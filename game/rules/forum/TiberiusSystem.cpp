#include "game/rules/forum/TiberiusSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/SelectProvinceToGainGoodSystem.h"

namespace game {

bool TiberiusSystem::CanTileBePlayedNow(int32_t, Entity) {
  return !GetWorld().GetSystem<ProvincesSystem>().GetAllActiveProvinces().empty();
}

std::vector<Entity> TiberiusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<SelectProvinceToGainGoodSystem>().CreateNewSelectProvinceToGainGoodExpected(playerId)};
}

}  // namespace game
