#include "game/rules/forum/SelectForumTileTypeFromListSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectForumTileTypeFromListSystem::CreateSelectForumTileFromListExpected(int32_t,
                                                                                const std::vector<ForumTileType>&) {
  return Unimplemented;
}

}  // namespace game
