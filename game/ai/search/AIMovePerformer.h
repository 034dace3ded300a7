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
  /// What it costs a line that a personality is played only now.
  int32_t valueOfDelay(PersonalityType personality, int32_t deepLevel);

  // A personality's action. Each answers whether the player can do it.
  bool performCardMove(AIVertex& vertex, int32_t deepLevel, PersonalityType personality);
  bool performPersonality(AIVertex& vertex, int32_t deepLevel, PersonalityType personality);
  bool performeMove_tribune(AITribuneMoveInfo& info, int32_t deepLevel);
  bool performeMove_architect(AIArchitektMoveInfo& info, int32_t deepLevel, bool mayOnlyMove);
  bool performeMove_colonist(AIColonistMoveInfo& info, int32_t deepLevel);
  bool performMove_SpecialistCard(PersonalityType personality);
  bool liesOpenInBank(PersonalityType personality) const;
  bool performMove_CardBank(AICardBankTransactionDetails& info, int32_t deepLevel, CardBankOptions options,
                            bool shouldFill);
  void performeMove_mercator(int32_t coins, int32_t deepLevel);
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
  void undoPerformeMove_Architect(AIArchitektMoveInfo& info);
  void performUndoMove_CardBank(AICardBankTransactionDetails& info);

  // Forum tiles that act on their own.
  void preformForumTilesMoves(const AIVertex& vertex, int32_t deepLevel);
  void ChangeCheapestGoodsToSaltByTile(int32_t howMany, ForumTileType tile, bool isPatrician, int32_t deepLevel);
  void PerformNoviusMove(int32_t deepLevel);
  void undoNoviusMove(int32_t deepLevel);

  // The fish market.
  bool performeMove_fishmarket(AIFishmarketMoveInfo& info, int32_t deepLevel);
  bool goToSpot(int32_t spotIndex);
  bool performeMove_fishmarket_SmallColonist(AIFishmarketMoveInfo& info, int32_t deepLevel);
  void openMercator(int32_t coins, int32_t operations, bool shouldBeOneType, int32_t deepLevel);

  // The partner in team play.
  void syncCoins();
  void SyncPrefectDecision(const AIPlayerState& before);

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
  const AICost CostColonist;
};

}  // namespace game::ai
