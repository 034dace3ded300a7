#include "game/ai/state/AIForumTile.h"

namespace game::ai {

AIForumTile GetForumTile(ForumTileType type) {
  constexpr ForumTileWorth nothing = {0, 0, 0, 0, ForumTilePlay::ByItself};
  const auto index = static_cast<size_t>(type) - 1;
  if (index >= std::size(ForumTiles)) return {ForumTileType::NoType, nothing};
  return {type, ForumTiles[index].Worth};
}

}  // namespace game::ai
