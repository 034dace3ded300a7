#include "game/rules/forum/ReturnusSystem.h"

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/SelectCardToReturnSystem.h"

namespace game {

bool ReturnusSystem::CanTileBePlayedNow(int32_t playerId, Entity) {
  return !GetWorld().GetSystem<DiscardedCardsSystem>().GetAllDiscardedPlayerCards(playerId).empty();
}

std::vector<Entity> ReturnusSystem::createActions(int32_t playerId) {
  return {GetWorld().GetSystem<SelectCardToReturnSystem>().CreateSelectCardToReturnExpected(playerId, false)};
}

}  // namespace game
