#pragma once

#include <bitset>
#include <string>
#include <vector>

#include "game/ai/records/AIEnums.h"
#include "game/ai/state/AIGameRules.h"
#include "game/rules/model/ForumTileType.h"

namespace game::ai {

/// One entry of a player's journal of tiles.
struct ForumTransaction {
  AIForumTransaction type = AIForumTransaction::NoType;
  ForumTileType tileType = ForumTileType::NoType;
  /// What the use chose: a city, a province, a good, a trade or a card, by the tile; -1 for nothing.
  int32_t additionalInfo = 0;
  /// The step of the searched line, 0 for the move that is being decided.
  int32_t reversedDeepLevel = 0;
  /// The colonist that Publius placed, or the good that MinusDenarius sold.
  int32_t additionalObject = -1;
};

/// A player's forum tiles, and what the searched line did with them. A tile taken in the line is of no use in it.
class AIOwnedForumTiles {
public:
  AIOwnedForumTiles(const AIGameRules& rules, const ReadableGame& gameModel, int32_t playerId);

  void SetForumTile(ForumTileType tile, bool owned, int32_t additionalInfos, int32_t reversedDeepLevel,
                    int32_t additionalObject = -1);
  /// A patrician stays with his owner.
  void UseForumTile(ForumTileType tile, bool isPatrician, int32_t additionalInfo, int32_t reversedDeepLevel,
                    int32_t additionalObject = -1);
  bool HasForumTile(ForumTileType tile) const;
  bool IsOwned(ForumTileType tile) const { return ownedForumTiles[static_cast<size_t>(tile)]; }
  template <typename Use>
  void ForEachOwned(Use use) const {
    for (size_t tile = 0; tile < ownedForumTiles.size(); ++tile) {
      if (ownedForumTiles[tile]) use(static_cast<ForumTileType>(tile));
    }
  }
  bool HasUsedForumTileAtReverseDeepLevel(ForumTileType tile, int32_t reverseDeepLevel) const;
  bool HasUsedForumTileBeforeDeepLevel(ForumTileType tile, int32_t reverseDeepLevel) const;
  /// An entry of no type where there is none.
  ForumTransaction GetFirstTranasction(ForumTileType tile, AIForumTransaction type) const;
  std::string ToString() const;

  std::vector<ForumTransaction> forumTransaction;

private:
  std::bitset<64> ownedForumTiles;
};

}  // namespace game::ai
