#pragma once

#include "game/ai/conversion/AITurn.h"
#include "game/ai/search/AIAlgorithmerTolvarine.h"

namespace game::ai {

/// Plays the first move of a chosen line by the rules, on a copy of the game: it answers whatever the rules ask with
/// what the line decided. Throws where the rules refuse an answer. The line's trades and colonists change on the way,
/// so a line is converted once. Forum tiles that need no plan are played besides. Where the turn had begun, the line
/// goes on from what was done: what it cannot answer then is answered plainly.
class AIVertexToLogicMoveConverter {
public:
  AIVertexToLogicMoveConverter(AIAlgorithmerTolvarine& search, GameModel& gameModel,
                               std::span<const ActionInfo> begun = {}, bool mayPlayUnplanned = true);

  MoveInfo Convert();

private:
  using Answer = ActionStatus (AIVertexToLogicMoveConverter::*)();
  static Answer answerTo(engine::ComponentType expected);
  void noteCard();
  ActionStatus answerExpected();
  void repeatBegun();
  void notePlayedTile(Entity tile);
  [[noreturn]] void fail(engine::ComponentType expected, ActionStatus status) const;

  // Cards and personalities.
  ActionStatus AddSelectCardFromList();
  ActionStatus AddSelectPersonality();
  ActionStatus selectCardToReturn();
  ActionStatus suggestCard();
  ActionStatus selectAction();
  ActionStatus CreateBuyCardFromBank();
  int32_t playedCard() const;
  Entity entityOf(int32_t cardId) const;

  // Colonists and houses.
  ActionStatus AddMoveColonists();
  ActionStatus moveColonist(AiColonistHelperMoveInfo& move, int32_t& points);
  ActionStatus AddBuildHouses();
  ActionStatus moveToHarbor();
  ActionStatus MoveColonistsToTradeingPosts();
  ActionStatus BuyColonist();
  ActionStatus BuyColonist(int32_t colonist);
  ColonistType CalculateColonistType(const AIColonistInfo::AIColonist& colonist, const AICity& city) const;
  const std::vector<AiColonistHelperMoveInfo>& GetArchitectMoveInfo() const;
  Entity GetEntity(int32_t place) const;

  // Goods and trades.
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
  /// The good of a purchase that the line left open: the cheapest that is not traded yet.
  AIResourceType goodToBuy(const AIStoreMercatorSingleTransaction& operation);
  bool canPay(int32_t coins) const;
  void decideTrade(AIStoreMercatorSingleTransaction& operation);
  AIVirtualStore::MercatorRow& trades();
  int32_t takeTrade();

  // Forum tiles.
  struct PlannedTile {
    ForumTransaction Use;
    /// The step of the fish market that uses it; their count stands for the card.
    int32_t MarketStep;
  };
  bool isDue(const PlannedTile& tile) const;
  void GetForumTileToPlayAtStart();
  void TriggerForumTiles();
  void playUnplannedTiles();
  ActionStatus PlayForumTile(ForumTileType tile);
  bool isTileUsedNow(ForumTileType tile) const;
  ActionStatus BuyForumTile();
  ActionStatus NoviusMove();
  ActionStatus PlayAdventusArcadius();
  ActionStatus buyAffordable(GoodType good, int32_t quantity);
  ActionStatus ExchangeForSalt();
  ActionStatus PerformeTibierius();
  ActionStatus buyFromTile();

  // The fish market.
  ActionStatus MoveTokenOnFishmarket();
  ActionStatus TriggerFishMarketAction();
  ActionStatus payChosenGood();
  ActionStatus changeBuyCard();
  const AIFishmarketMoveInfo* fishmarketStep() const;
  /// The market comes before the card.
  bool isFishMarketMove() const { return !hasBegunCard && fishmarketStep() != nullptr; }
  bool isMarketOver() const;
  bool isAtCounter() const;
  /// What the fish market's step decided while it lasts, else what the card's move did.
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
  const bool mayPlayUnplanned;

  PersonalityType playedPersonality = PersonalityType::NoType;
  std::vector<AiColonistHelperMoveInfo> colonistMoves;
  bool movesOfMarket = false;
  /// Tiles that the line uses as soon as the rules allow it, and the one played last.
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
