#include "game/rules/cards/ChangePraefectusMagnusOwnerSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ChangePraefectusMagnusOwnerSystem::CreateNewChangePraefectusMagnusOwnerExpected(int32_t) {
  return Unimplemented;
}

}  // namespace game
