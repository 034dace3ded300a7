#include "game/ai/state/AIOwnedForumTiles.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/EnumNames.h"
#include "game/rules/forum/ForumTilesSystem.h"

namespace game::ai {

AIOwnedForumTiles::AIOwnedForumTiles(const AIGameRules& rules, const ReadableGame& gameModel, int32_t playerId) {
  forumTransaction.reserve(32);
  if (!rules.ForumTileEnabled()) return;
  for (const ForumTileType tile : gameModel.GetSystem<ForumTilesSystem>().GetPlayersForumTileTypes(playerId)) {
    ownedForumTiles[static_cast<size_t>(tile)] = true;
  }
}

void AIOwnedForumTiles::SetForumTile(ForumTileType tile, bool owned, int32_t additionalInfos, int32_t reversedDeepLevel,
                                     int32_t additionalObject) {
  ownedForumTiles[static_cast<size_t>(tile)] = owned;
  forumTransaction.push_back({owned ? AIForumTransaction::Buy : AIForumTransaction::Use, tile, additionalInfos,
                              reversedDeepLevel, additionalObject});
}

void AIOwnedForumTiles::UseForumTile(ForumTileType tile, bool isPatrician, int32_t additionalInfo,
                                     int32_t reversedDeepLevel, int32_t additionalObject) {
  if (!isPatrician) ownedForumTiles[static_cast<size_t>(tile)] = false;
  forumTransaction.push_back({AIForumTransaction::Use, tile, additionalInfo, reversedDeepLevel, additionalObject});
}

bool AIOwnedForumTiles::HasForumTile(ForumTileType tile) const {
  return IsOwned(tile) && GetFirstTranasction(tile, AIForumTransaction::Buy).type == AIForumTransaction::NoType;
}

bool AIOwnedForumTiles::HasUsedForumTileAtReverseDeepLevel(ForumTileType tile, int32_t reverseDeepLevel) const {
  return std::ranges::any_of(forumTransaction, [&](const ForumTransaction& entry) {
    return entry.type == AIForumTransaction::Use && entry.tileType == tile &&
           entry.reversedDeepLevel == reverseDeepLevel;
  });
}

bool AIOwnedForumTiles::HasUsedForumTileBeforeDeepLevel(ForumTileType tile, int32_t reverseDeepLevel) const {
  return std::ranges::any_of(forumTransaction, [&](const ForumTransaction& entry) {
    return entry.type == AIForumTransaction::Use && entry.tileType == tile &&
           entry.reversedDeepLevel <= reverseDeepLevel;
  });
}

ForumTransaction AIOwnedForumTiles::GetFirstTranasction(ForumTileType tile, AIForumTransaction type) const {
  const auto found = std::ranges::find_if(
      forumTransaction, [&](const ForumTransaction& entry) { return entry.tileType == tile && entry.type == type; });
  return found == forumTransaction.end() ? ForumTransaction() : *found;
}

std::string AIOwnedForumTiles::ToString() const {
  std::string text = " [";
  for (size_t tile = 0; tile < ownedForumTiles.size(); ++tile) {
    if (ownedForumTiles[tile]) text += fmt::format("{} ", NameOf(static_cast<ForumTileType>(tile)));
  }
  text += "]";
  if (forumTransaction.empty()) return text;
  text += " Played[";
  for (const auto& entry : forumTransaction) {
    text += fmt::format("{} {},", NameOf(entry.tileType), entry.reversedDeepLevel);
  }
  return text + "]";
}

}  // namespace game::ai
