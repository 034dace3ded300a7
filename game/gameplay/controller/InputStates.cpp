#include "game/gameplay/controller/InputStates.h"

namespace game {

const InputStates::Kind* InputStates::Find(engine::ComponentType expected, ForumTileType source) const {
  auto found = kinds.find({expected.Id, source});
  if (found == kinds.end()) found = kinds.find({expected.Id, ForumTileType::NoType});
  return found == kinds.end() ? nullptr : found->second;
}

}  // namespace game
