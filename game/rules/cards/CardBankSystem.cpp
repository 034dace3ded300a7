#include "game/rules/cards/CardBankSystem.h"

#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Unimplemented.h"

namespace game {

void CardBankSystem::CreateAndSetupCardsInBank(const RulesDataContainer&) {}

std::vector<Entity> CardBankSystem::GetAllCardsFromBank(bool) const {
  return Unimplemented;
}

std::vector<Entity> CardBankSystem::GetAllCardsFromPile(bool) const {
  return Unimplemented;
}

Entity CardBankSystem::GetCardOnIndex(int32_t) const {
  return Unimplemented;
}

std::vector<GoodTypeWithQuantity> CardBankSystem::GetCardCost(Entity) const {
  return Unimplemented;
}

std::vector<GoodTypeWithQuantity> CardBankSystem::GetSlotCost(int32_t, int32_t) const {
  return Unimplemented;
}

int32_t CardBankSystem::GetCardIndexBoughtByPreviousTeamMate() const {
  return LogicConsts::InvalidValue;
}

void CardBankSystem::ShiftCardsInBankIndexes(Entity, bool) {}

void CardBankSystem::AddCardInBankIndexChangedResult(Entity, Entity, int32_t) {}

void CardBankSystem::UndoResult(Entity) {}

}  // namespace game
