/*
 * Asks CurrentActionSystem for an expected action that the player can't skip, marked with
 * ConfirmBuyColonistE, and returns its entity.
 */
#include "game/rules/board/ConfirmBuyColonistSystem.h"

#include "game/rules/model/CurrentActionSystem.h"

namespace game {

Entity ConfirmBuyColonistSystem::CreateConfirmBuyColonistsExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    ConfirmBuyColonistE{});
}

}  // namespace game
