#include "game/rules/cards/PraefectusMagnusSystem.h"

#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Unimplemented.h"

namespace game {

bool PraefectusMagnusSystem::PassPreafectusMagnusTagToTheNextPlayer(Entity, bool) {
  return Unimplemented;
}

int32_t PraefectusMagnusSystem::GetPlayerIdWithPreafectusMagnusTag() const {
  return LogicConsts::InvalidId;
}

int32_t PraefectusMagnusSystem::GetDistanceToPreafectusMagnusTagWithGivenOrderId(int32_t, int32_t) const {
  return Unimplemented;
}

bool PraefectusMagnusSystem::AddBonusIfNeeded(int32_t, GoodTypeWithQuantity&) {
  return Unimplemented;
}

}  // namespace game
