#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerProductionInAProvinceSystem::CreateTriggerProductionExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
