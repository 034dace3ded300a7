#include "game/rules/cards/SelectCardFromListSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectCardFromListSystem::CreateSelectCardFromListExpected(int32_t, const std::vector<Entity>&, bool) {
  return Unimplemented;
}

void SelectCardFromListSystem::UndoResult(Entity) {}

}  // namespace game
