#pragma once

#include "game/ai/search/AIArchitectMoveHelper.h"
#include "game/ai/search/AICardPurchase.h"
#include "game/ai/search/AITreeLevels.h"

namespace game::ai {

/// Plays moves on the position of a search and takes them back. The store, the colonists, the tiles, the bank and the
/// fish market are put back from copies by the search; the undo puts back hands, discard piles, houses and bought
/// cards.
class AIMovePerformer {
public:
  AIMovePerformer(AISearchPosition& search, AITreeLevels& levels, AIHeuristicManager& heuristics);

  /// False for a move that the player cannot make. What it changed until then is to be taken back like any other move.
  /// The state before is that of the player who moves.
  bool performeMove(AIVertex& vertex, int32_t deepLevel, const AIPlayerState& before);
  void undo(AIVertex& vertex, int32_t deepLevel);

private:
  // A personality's action. Each answers whether the player can do it.
  bool performCardMove(AIVertex& vertex, int32_t deepLevel, PersonalityType personality);
  bool performPersonality(AIVertex& vertex, int32_t deepLevel, PersonalityType personality);
  bool performTribune(AITribuneMoveInfo& info, int32_t deepLevel);
  bool performArchitect(AIArchitektMoveInfo& info, int32_t deepLevel, bool mayOnlyMove);
  bool performColonist(AIColonistMoveInfo& info, int32_t deepLevel);
  bool performSpecialist(PersonalityType personality);
  bool performCardBank(AICardBankTransactionDetails& info, int32_t deepLevel, CardBankOptions options, bool shouldFill);
  void performMercator(int32_t coins, int32_t deepLevel);
  void addPenalties(const AIVertex& vertex, PersonalityType played);

  /// Where a recruit begins: a capital, or one of the own cities on a map without; -1 where none takes him.
  int32_t placeForRecruit(bool anyCapital);
  // Parts of the Tribune.
  bool placeRecruit(AITribuneMoveInfo& info, int32_t deepLevel);
  void takeCastleGoods();
  void takeForumTile(AITribuneMoveInfo& info, int32_t deepLevel);
  // Parts of the Architect.
  void moveColonists(const AIColonistHelperResult& plan);
  bool buildHouses(const AIColonistHelperResult& plan, int32_t deepLevel);
  void markCastles(const AIColonistHelperResult& plan);
  void undoHouses(AIArchitektMoveInfo& info);
  void undoPurchase(AICardBankTransactionDetails& info);

  // Forum tiles that act on their own.
  void playTilesBeforeMove(const AIVertex& vertex, int32_t deepLevel);
  void changeCheapestGoodsToSalt(int32_t howMany, ForumTileType tile, bool isPatrician, int32_t deepLevel);
  void performNovius(int32_t deepLevel);
  void undoNovius(int32_t deepLevel);

  // The fish market.
  bool performFishmarket(AIFishmarketMoveInfo& info, int32_t deepLevel);
  bool goToSpot(int32_t spotIndex);
  bool performSmallColonist(AIFishmarketMoveInfo& info, int32_t deepLevel);
  void openMercator(int32_t coins, int32_t operations, bool shouldBeOneType, int32_t deepLevel);

  // The partner in team play.
  void syncCoins();
  void syncPrefects(const AIPlayerState& before);

  void undoDetails(AIDetailedMoveInfo& details);
  void endGame(AIEndGameTriggerType reason, int32_t deepLevel);
  VirtualStoreResponse pay(const AICost& cost, int32_t coins, int32_t deepLevel);
  AIPlayerState& player() { return *search.Current; }
  int32_t step(int32_t deepLevel) const { return search.ReversedDeepLevel(deepLevel); }

  AISearchPosition& search;
  AITreeLevels& levels;
  const AIHeuristicManager& heuristics;
  AIArchitectMoveHelper architectMoveHelper;
  AICardPurchase cardPurchase;
};

}  // namespace game::ai
