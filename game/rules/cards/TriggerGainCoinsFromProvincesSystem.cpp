#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerGainCoinsFromProvincesSystem::CreateGetCoinsFromProvincesExpected(int32_t) {
  return Unimplemented;
}

void TriggerGainCoinsFromProvincesSystem::UndoResult(Entity) {}

}  // namespace game
