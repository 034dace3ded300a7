#include "game/rules/forum/TriggerGainCoinsPerHousesInProvincesSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity TriggerGainCoinsPerHousesInProvincesSystem::CreateNewTriggerGainCoinsExpected(int32_t, int32_t, int32_t) {
  return Unimplemented;
}

}  // namespace game
