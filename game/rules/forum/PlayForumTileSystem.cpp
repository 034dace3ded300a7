#include "game/rules/forum/PlayForumTileSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

bool PlayForumTileSystem::CanTriggerExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

Entity PlayForumTileSystem::CreateExpectedForAnAction(const engine::Record&, int32_t) {
  return Unimplemented;
}

}  // namespace game
