#include "game/rules/forum/LuciusFlaviusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

std::vector<Entity> LuciusFlaviusSystem::GetLegalCardsToChooseFromFromBank(int32_t) const {
  return Unimplemented;
}

void LuciusFlaviusSystem::UndoResult(Entity) {}

}  // namespace game
