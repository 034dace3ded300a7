/*
 * Answers both questions of the trigger interface with the Unimplemented value, reading neither
 * the action nor the player.
 */
#include "game/rules/fishmarket/GainAdditionalFishFromPraefectusPiscatusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

bool GainAdditionalFishFromPraefectusPiscatusSystem::CanTriggerExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

Entity GainAdditionalFishFromPraefectusPiscatusSystem::CreateExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

}  // namespace game
