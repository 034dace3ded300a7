#pragma once

#include "game/ai/conversion/AITurn.h"
#include "game/ai/search/AIAlgorithmerTolvarine.h"

namespace game::ai {

/// Turns the first move that a search has chosen into answers to the rules, and plays them on a copy of the game.
/// Throws if the rules refuse an answer. The plan is the best line of moves that the search has found. Convert changes
/// the plan's trades and colonists, so it can be called only once. Forum tiles that the plan doesn't mention are
/// played, too. If the turn had begun already, its actions are repeated first, and whatever the plan can't answer then
/// gets a plain answer, which needs no search.
class AIVertexToLogicMoveConverter {
public:
  AIVertexToLogicMoveConverter(AIAlgorithmerTolvarine& search, GameModel& gameModel,
                               std::span<const ActionInfo> begun = {});

  MoveInfo Convert();

private:
  using Answer = ActionStatus (AIVertexToLogicMoveConverter::*)();
  static Answer answerTo(engine::ComponentType expected);
  void noteCard();
  ActionStatus answerExpected();
  void repeatBegun();
  void notePlayedTile(Entity tile);
  [[noreturn]] void fail(engine::ComponentType expected, ActionStatus status) const;

  // The AI player's answers about cards and personalities.
  ActionStatus AddSelectCardFromList();
  ActionStatus AddSelectPersonality();
  ActionStatus selectCardToReturn();
  ActionStatus suggestCard();
  ActionStatus selectAction();
  ActionStatus CreateBuyCardFromBank();
  int32_t playedCard() const;
  Entity entityOf(int32_t cardId) const;

  // The AI player's answers about colonists and houses.
  ActionStatus AddMoveColonists();
  ActionStatus moveColonist(AiColonistHelperMoveInfo& move, int32_t& points);
  ActionStatus AddBuildHouses();
  ActionStatus moveToHarbor();
  ActionStatus MoveColonistsToTradeingPosts();  // Misspelt: MoveColonistsToTradingPosts.
  ActionStatus BuyColonist();
  ActionStatus BuyColonist(int32_t colonist);
  ColonistType CalculateColonistType(const AIColonistInfo::AIColonist& colonist, const AICity& city) const;
  const std::vector<AiColonistHelperMoveInfo>& GetArchitectMoveInfo() const;
  Entity GetEntity(int32_t place) const;

  // The AI player's answers about goods and trades.
  ActionStatus AddTriggerProductionInAProvince();
  ActionStatus gainChosenGood();
  ActionStatus sellOrKeep();
  ActionStatus takeCastleGood();
  bool canTakeCastleGood() const;
  ActionStatus AddTrade();
  ActionStatus AddSell();
  ActionStatus AddBuy();
  ActionStatus AlternativeStartMakeMove();
  ActionStatus ManageDenariusTransaction();
  bool DecideIfShouldUseSextus();
  void ConcatenateTrades();
  /// The good to buy if the plan leaves it open: the cheapest good that the player hasn't traded yet.
  AIResourceType goodToBuy(const AIStoreMercatorSingleTransaction& operation);
  bool canPay(int32_t coins) const;
  void decideTrade(AIStoreMercatorSingleTransaction& operation);
  AIVirtualStore::MercatorRow& trades();
  int32_t takeTrade();

  // The AI player's answers about forum tiles.
  struct PlannedTile {
    ForumTransaction Use;
    /// Index of the step on the fish market that uses the tile. The number of all steps if the card uses the tile.
    int32_t MarketStep;
  };
  bool isDue(const PlannedTile& tile) const;
  void GetForumTileToPlayAtStart();
  void TriggerForumTiles();
  ActionStatus PlayForumTile(ForumTileType tile);
  bool isTileUsedNow(ForumTileType tile) const;
  ActionStatus BuyForumTile();
  ActionStatus NoviusMove();
  ActionStatus PlayAdventusArcadius();
  ActionStatus buyAffordable(GoodType good, int32_t quantity);
  ActionStatus ExchangeForSalt();
  ActionStatus PerformeTibierius();  // Misspelt: PerformTiberius.
  ActionStatus buyFromTile();

  // The AI player's answers about the fish market.
  ActionStatus MoveTokenOnFishmarket();
  ActionStatus TriggerFishMarketAction();
  ActionStatus payChosenGood();
  ActionStatus changeBuyCard();
  const AIFishmarketMoveInfo* fishmarketStep() const;
  /// Whether a step of the fish market is under way. All these steps come before the card.
  bool isFishMarketMove() const { return !hasBegunCard && fishmarketStep() != nullptr; }
  bool isMarketOver() const;
  bool isAtCounter() const;
  /// Details of the fish market's present step, or of the card's move if there is none. Null if they are of another
  /// type than T.
  template <typename T>
  const T* details() const {
    if (isFishMarketMove()) return fishmarketStep() ? std::get_if<T>(&fishmarketStep()->DetailedMoveInfo) : nullptr;
    return move.Details<T>();
  }
  PersonalityType actingPersonality() const {
    return playedPersonality == PersonalityType::NoType ? move.moveInfo.selectedPersona : playedPersonality;
  }

  const AIAlgorithmerTolvarine& search;
  AISearchPosition& position;
  const AIVertex& move;
  AIPlayerState& player;
  const AIPlayerState& playerBefore;
  const AIBoard& board;
  AITurn turn;
  const bool hadBegun;

  PersonalityType playedPersonality = PersonalityType::NoType;
  std::vector<AiColonistHelperMoveInfo> colonistMoves;
  bool movesOfMarket = false;
  /// Planned forum tiles that are still to be played, and the one that was played last.
  std::vector<PlannedTile> startTiles;
  ForumTransaction currentTile;
  bool addedTradeOnce = false;
  bool decidedSextus = false;
  bool usedSextus = false;
  bool playedAdventus = false;
  bool tookTribuneCoins = false;
  int32_t fishMarketMove = -1;
  bool hasBegunCard = false;
  bool selectedMarketAction = false;
  size_t colonistIterator = 0;
  size_t tradeIterator = 0;
  size_t convertedIterator = 0;
};

}  // namespace game::ai
