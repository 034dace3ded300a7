#pragma once

#include "game/ai/search/AIArchitectMoveHelper.h"
#include "game/ai/search/AICardPurchase.h"
#include "game/ai/search/AITreeLevels.h"

namespace game::ai {

/// Makes moves on the position of a search and undoes them. `undo` only restores hands, discard piles, houses and
/// bought cards; the search restores everything else from a SavedPosition.
class AIMovePerformer {
public:
  AIMovePerformer(AISearchPosition& search, AITreeLevels& levels, AIHeuristicManager& heuristics);

  /// Makes a move. Returns false if the player can't; even then `undo` has to be called. `before` is the player's state
  /// before the move.
  bool performeMove(AIVertex& vertex, int32_t deepLevel, const AIPlayerState& before);
  void undo(AIVertex& vertex, int32_t deepLevel);

private:
  /// The value that a personality adds to a line of moves because of its position there, in thousandths of a victory
  /// point. It is negative for personalities that should be played early.
  int32_t valueOfDelay(PersonalityType personality, int32_t deepLevel);

  // Steps of a card's move. A function that returns bool tells whether the player can carry out its step.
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

  /// Place for the new colonist of a Tribune: a capital, or, on maps without capitals, a city of the player. -1 if no
  /// city accepts it.
  int32_t placeForRecruit(bool anyCapital);
  // Steps of the Tribune's action.
  bool placeRecruit(AITribuneMoveInfo& info, int32_t deepLevel);
  void takeCastleGoods();
  void takeForumTile(AITribuneMoveInfo& info, int32_t deepLevel);
  // Steps of the Architect's action.
  void moveColonists(const AIColonistHelperResult& plan);
  bool buildHouses(const AIColonistHelperResult& plan, int32_t deepLevel);
  void markCastles(const AIColonistHelperResult& plan);
  void undoPerformeMove_Architect(AIArchitektMoveInfo& info);
  void performUndoMove_CardBank(AICardBankTransactionDetails& info);

  // Forum tiles that are used without a card.
  void preformForumTilesMoves(const AIVertex& vertex, int32_t deepLevel);
  void ChangeCheapestGoodsToSaltByTile(int32_t howMany, ForumTileType tile, bool isPatrician, int32_t deepLevel);
  void PerformNoviusMove(int32_t deepLevel);
  void undoNoviusMove(int32_t deepLevel);

  // Actions on the fish market.
  bool performeMove_fishmarket(AIFishmarketMoveInfo& info, int32_t deepLevel);
  bool goToSpot(int32_t spotIndex);
  bool performeMove_fishmarket_SmallColonist(AIFishmarketMoveInfo& info, int32_t deepLevel);
  void openMercator(int32_t coins, int32_t operations, bool shouldBeOneType, int32_t deepLevel);

  // Keeps the partner's state up to date in team play.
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
