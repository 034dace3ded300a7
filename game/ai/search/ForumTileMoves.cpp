#include <algorithm>

#include "game/ai/search/AIMovePerformer.h"
#include "game/rules/forum/PubliusTileSystem.h"

// How AIMovePerformer uses forum tiles that need no card.

namespace game::ai {

void AIMovePerformer::preformForumTilesMoves(const AIVertex& vertex, int32_t deepLevel) {
  if (!search.Rules.ForumTileEnabled()) return;
  AIVirtualStore& store = player().virtualStore;
  if (player().HasForumTile(ForumTileType::Novius)) PerformNoviusMove(deepLevel);

  const int32_t numeriusGain = search.NumeriusGain();
  if (player().HasForumTile(ForumTileType::Numerius) &&
      (numeriusGain >= AIConst::MinimumNumeriusGain || search.howManyRoundsToEnd <= 10)) {
    store.AddCoins(numeriusGain);
    player().UseForumTile(ForumTileType::Numerius, false, -1, step(deepLevel));
  }

  const auto* const tribune = vertex.Details<AITribuneMoveInfo>();
  const auto* const colonists = vertex.Details<AIColonistMoveInfo>();
  const bool addsColonists = (tribune && tribune->addColonist) || (colonists && colonists->howManyColonistsAdded > 0);
  constexpr int32_t PriceOfPublius = PubliusTileSystem::AlternativeCosts;
  if (player().HasForumTile(ForumTileType::Publius) && !addsColonists && player().colonists.CanPlaceAnywhere() &&
      store.CalculateHowManyFreeCoins(store.CurrentTransactionsIndex()) >= PriceOfPublius &&
      pay({}, PriceOfPublius, deepLevel) == VirtualStoreResponse::OK) {
    const int32_t colonist = player().colonists.PlaceColonistOnMap(AIConst::VirtualCityIndex, store);
    player().UseForumTile(ForumTileType::Publius, false, -1, step(deepLevel), colonist);
  }
}

void AIMovePerformer::ChangeCheapestGoodsToSaltByTile(int32_t howMany, ForumTileType tile, bool isPatrician,
                                                      int32_t deepLevel) {
  AIVirtualStore& store = player().virtualStore;
  for (int32_t i = 0; i < howMany; ++i) {
    const int32_t slot = store.FindResourcesIndexToDrop(store.CurrentTransactionsIndex());
    if (slot == -1) return;
    player().UseForumTile(tile, isPatrician, static_cast<int32_t>(store.GoodAt(slot)), step(deepLevel));
    store.ModifyGoodAtIndex_CurrentTransactionIndex(slot, AIResourceType::Salt);
  }
}

/// Uses the forum tile Novius, which gives a free house in a brick city.
void AIMovePerformer::PerformNoviusMove(int32_t deepLevel) {
  AIBoard& board = search.GameState.board;
  const PlayerKey key = board.GetBoardKey(player().playerId);
  AICity* chosen = nullptr;
  for (AICity& city : board.cities) {
    const PlayerKey withHouse = BitOperationHelper::SetBitTo1(key, city.index - AIConst::CityIndexShift);
    if (city.cityYield == AIResourceType::Brick && withHouse != key && heuristics.HeuristicBoard(withHouse) > 0) {
      chosen = &city;
    }
  }
  if (!chosen) return;
  chosen->SetHouse(player().playerId, true);
  player().UseForumTile(ForumTileType::Novius, false, chosen->index, step(deepLevel));
}

void AIMovePerformer::undoNoviusMove(int32_t deepLevel) {
  for (const ForumTransaction& entry : player().ownedTiles.forumTransaction) {
    if (entry.type != AIForumTransaction::Use || entry.tileType != ForumTileType::Novius ||
        entry.reversedDeepLevel != step(deepLevel)) {
      continue;
    }
    search.GameState.board.City(entry.additionalInfo).SetHouse(player().playerId, false);
    return;
  }
}

}  // namespace game::ai
