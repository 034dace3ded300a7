#include "game/rules/cards/DiscardedCardsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

void DiscardedCardsSystem::MarkCardAsDiscarded(Entity, Entity, bool) {}

void DiscardedCardsSystem::ReturnSpecificCardToHand(Entity, Entity, int32_t) {}

int32_t DiscardedCardsSystem::ReturnAllPlayersCardsToHand(Entity, int32_t) {
  return Unimplemented;
}

Entity DiscardedCardsSystem::GetPlayerLastDiscardedCard(int32_t) const {
  return Unimplemented;
}

std::vector<Entity> DiscardedCardsSystem::GetAllDiscardedPlayerCards(int32_t) const {
  return Unimplemented;
}

int32_t DiscardedCardsSystem::GetDiscardedPlayerCardsCount(int32_t) const {
  return Unimplemented;
}

void DiscardedCardsSystem::UndoResult(Entity) {}

}  // namespace game
