#include "game/rules/forum/SelectForumTileFromBankSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity SelectForumTileFromBankSystem::CreateSelectForumTileFormBankExpected(int32_t, int32_t, int32_t) {
  return Unimplemented;
}

}  // namespace game
