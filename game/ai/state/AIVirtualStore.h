#pragma once

#include <array>
#include <boost/container/static_vector.hpp>
#include <limits>
#include <string>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/AIResources.h"
#include "game/ai/state/AIPrefectState.h"
#include "game/rules/forum/SextusSystem.h"

namespace game::ai {

struct AIGameState;

/// An entry of the journal in AIVirtualStore. It holds the changes since the entry was added, up to the next one:
/// coinBilans is the sum of all changes to the coins, and coinMinBilans the lowest value that this sum had.
/// freeSlotBilans and freeSlotMinBilans are the corresponding values for the free slots.
struct AIStoreTransactionInfo {
  AIVirtualTransactionType type;
  /// Index in Mercators or Prefects, depending on `type`, or -1.
  int32_t indexOnOtherArrayDependsOnType;
  int32_t coinBilans, coinMinBilans;
  int32_t freeSlotBilans, freeSlotMinBilans;
  /// The index of the move that added the entry, in the searched line of moves. 0 is the first one.
  int32_t reversedDeepLevelTrigger;
};

/// One trade of a Mercator. While its type is Unknown, it may become a purchase or a sale.
struct AIStoreMercatorSingleTransaction {
  bool HasRoom() const { return !maxOne || howMany == 0; }

  AIVirtualMercatorTransactionType type = AIVirtualMercatorTransactionType::Blocked;
  int32_t howMany = 0;
  AIResourceType resourceType = AIResourceType::Any;
  /// Whether only one good can be traded.
  bool maxOne = false;
  /// Whether all trades of this Mercator must be purchases, or all sales.
  bool shouldBeOneType = false;
  /// Whether a Mercator card or an equal action makes the trade, and not a forum tile.
  bool isMercatorSource = false;
};

/// Properties that all trades of a Mercator share.
struct AIMercatorTerms {
  bool maxOne = false;
  bool shouldBeOneType = false;
  bool isMercatorSource = true;
};

/// The goods and coins of a player in a search. Trades and harvests of the searched moves stay open at first: they are
/// only decided when a later move lacks a good or coins, and only as far as room and coins allowed it at every point in
/// between. So the search needn't try out all trades.
class AIVirtualStore {
public:
  static constexpr int32_t MaxTransactions = 30;
  static constexpr int32_t OperationsPerMercator = SextusSystem::TradeActionsCount;
  using MercatorRow = std::array<AIStoreMercatorSingleTransaction, OperationsPerMercator>;

  /// Reads a player's store from the game. `playerState` is the state of this player, which is still being constructed:
  /// only its members before the store may be used here.
  AIVirtualStore(const ReadableGame& gameModel, AIPlayerState& playerState, const AIGameState& gameState);
  AIVirtualStore(const AIVirtualStore& from, AIPlayerState& playerState)
      : playerState(playerState), isFishmarketOn(from.isFishmarketOn), contents(from.contents) {}
  AIVirtualStore(const AIVirtualStore&) = delete;
  AIVirtualStore& operator=(const AIVirtualStore&) = delete;
  void CopySomeOfTheElements(const AIVirtualStore& objectToCopyFrom) { contents = objectToCopyFrom.contents; }

  // The journal. It has an entry for each move of the searched line that changes the store.
  /// Index of the newest entry, to which changes are booked.
  int32_t CurrentTransactionsIndex() const { return static_cast<int32_t>(contents.Journal.size()) - 1; }
  const AIStoreTransactionInfo& Transaction(int32_t index) const { return contents.Journal.at(index); }
  /// Adds a Mercator with its coins and a number of open trades. Returns the index of the Mercator in Mercators.
  int32_t AddMercatorTransaction(int32_t extraCoins, int32_t howManyMercatorTransactions, int32_t reversedDeepLevel,
                                 const AIMercatorTerms& terms = {});
  void AddPrefectTransaction(int32_t reversedDeepLevel);
  void AddDummyTransaction(int32_t reversedDeepLevel);
  const MercatorRow& Mercator(int32_t row) const { return contents.Mercators.at(row); }
  MercatorRow& Mercator(int32_t row) { return contents.Mercators.at(row); }
  int32_t MercatorsCount() const { return static_cast<int32_t>(contents.Mercators.size()); }
  /// The province that a Prefect in the searched moves harvests. -1 if it is undecided, PrefectPlayedForCoinsIndex if
  /// he takes coins.
  int32_t TriggeredProvince(int32_t row) const { return contents.Prefects.at(row); }
  int32_t PrefectsCount() const { return static_cast<int32_t>(contents.Prefects.size()); }
  /// The good that the forum tile ClaudiusPompeius sells during a harvest, as its EnumsLogic::ToIndex. -1 while
  /// undecided, NotUseClaudius if the tile sells nothing.
  int32_t ClaudiusPompeiusTransaction(int32_t row) const { return contents.ClaudiusSales.at(row); }
  /// The number of slots or coins that can be spent at an entry of the journal without making them run out at a later
  /// entry.
  int32_t CalculateHowManyFreeSlots(int32_t transactionIndex) const { return freeSlots(transactionIndex, false); }
  int32_t CalculateHowManyFreeCoins(int32_t transactionIndex) const { return freeCoins(transactionIndex, false); }

  // Present coins, goods and fish.
  int32_t Coins() const { return contents.Coins; }
  int32_t HowManyFish() const { return contents.Fish; }
  void AddCoins(int32_t howMany);
  /// Adds goods. Goods without room are lost. The index -1 stands for the newest entry of the journal.
  /// `flaggedResources` are the options for a good that is still to be chosen.
  void AddResources(int32_t howMany, AIResourceType type, int32_t transactionIndex = -1,
                    AIResourceTypeFlag flaggedResources = AIResourceTypeFlag::Empty);
  void AddFish(int32_t howMany) { addFish(howMany, CurrentTransactionsIndex()); }
  void RemoveColonistFromStorage();
  void ModifyGoodAtIndex_CurrentTransactionIndex(int32_t index, AIResourceType typeToSet);
  int32_t StoreSize() const { return contents.StoreSize; }
  AIResourceType GoodAt(int32_t slot) const { return contents.Slots[slot].Type; }
  int32_t HowManyNoVirtualResourcesOfType(AIResourceType type) const;
  int32_t HowManyCheap() const;
  /// The slot of the good that the player needs least, or -1. Only goods that arrived up to the entry `whenGet_to` of
  /// the journal count.
  int32_t FindResourcesIndexToDrop(int32_t whenGet_to) const;
  /// The good that the player needs least, by the count of each type. Any if he has no goods from brick to cloth.
  static AIResourceType FindResourceTypeToDrop(const std::array<int32_t, AIResourceTypesCount>& counts);
  /// Whether the good was in the slot before the searched line began.
  bool WasThereBefore(int32_t slot) const { return contents.Slots[slot].WhenGet == -1; }
  /// The types that were chosen for goods whose type was still open when they were spent, in the order of spending.
  const auto& ConvertedTo() const { return contents.ConvertedTo; }
  AIPrefectState& PrefectState() { return contents.Prefect; }
  const AIPrefectState& PrefectState() const { return contents.Prefect; }

  // The worth of the store in coins: an upper bound, and an estimate.
  int32_t getCurrentStoreValueGorneOszacowanie() const;
  int32_t GetCurrentStoreValueOszacowanie() const;

  // Payments. If one fails, the store may have changed and the caller must restore it. `turnleft` and `comodusGain`
  // decide whether forum tiles may be used up for the payment.
  VirtualStoreResponse PayResourcesAndCoins(const AICost& costResources, int32_t coinsToPay, int32_t turnleft,
                                            int32_t comodusGain, int32_t reversedDeepLevel);
  VirtualStoreResponse PayCoins(int32_t howMany, bool shouldUseMinusDenarius);
  VirtualStoreResponse PayFish(int32_t howMany);

  std::string ToString() const;

private:
  struct Slot {
    AIResourceType Type = AIResourceType::Empty;
    /// Index of the entry at which the good arrived. -1 for goods that the player had before the searched moves.
    int32_t WhenGet = -1;
    /// The options for a good that is still to be chosen.
    AIResourceTypeFlag Choices = AIResourceTypeFlag::Empty;
  };
  /// Everything that a copy of the store takes over. All parts have a fixed capacity; a journal that gets too long
  /// throws.
  struct Contents {
    int32_t StoreSize = AIConst::NormalStoreSize;
    int32_t Coins = 0;
    /// The partner's part of the coins at the start. Forum tiles can't buy goods with them.
    int32_t PartnersCoins = 0;
    int32_t Fish = 0;
    /// The worth of coins and goods together, in coins.
    int32_t Value = 0;
    std::array<Slot, AIConst::AgripinaStoreSize> Slots;
    boost::container::static_vector<AIStoreTransactionInfo, MaxTransactions> Journal;
    boost::container::static_vector<MercatorRow, MaxTransactions> Mercators;
    boost::container::static_vector<int32_t, MaxTransactions> Prefects;
    std::array<int32_t, AIConst::ClaudiusPompeiusMaxTransactions> ClaudiusSales;
    boost::container::static_vector<AIResourceType, 64> ConvertedTo;
    AIPrefectState Prefect;
  };
  /// A trade of a Mercator: the entry in the journal, and the column in the Mercator's row.
  struct Operation {
    explicit operator bool() const { return Entry != -1; }
    friend bool operator==(const Operation&, const Operation&) = default;

    int32_t Entry = -1;
    int32_t Column = -1;
  };

  std::span<Slot> slots() { return {contents.Slots.data(), static_cast<size_t>(contents.StoreSize)}; }
  std::span<const Slot> slots() const { return {contents.Slots.data(), static_cast<size_t>(contents.StoreSize)}; }
  void readStorehouse(const ReadableGame& gameModel);

  // Changes to the journal and the slots, without any checks.
  void addNewTransaction(AIVirtualTransactionType type, int32_t row, int32_t coins, int32_t freeSlots, int32_t level);
  void modifyCoinsAtindex_noChecks(int32_t transactionIndex, int32_t howMany);
  void modifyFreeSlotsAtIndex_noChecks(int32_t transactionIndex, int32_t howMany);
  int32_t freeSlots(int32_t transactionIndex, bool fromMinimum) const;
  int32_t freeCoins(int32_t transactionIndex, bool fromMinimum) const;
  void cleanResource_noChecks(Slot& slot);
  void addFish(int32_t howMany, int32_t transactionIndex);

  // Steps of a payment. Each reduces the needs by what it has paid.
  void pay(AIResourceWithQuantity& need, Slot& slot);
  void payWithGoods(AICost& needs);
  void payWithChoices(AICost& needs);
  bool payWithSalt(AICost& needs);

  static constexpr int32_t AnyTime = std::numeric_limits<int32_t>::max();
  Slot* findSlot(AIResourceType type, int32_t whenGet_to);
  Slot* findMostExpensive(const AIResourceList& notForSale, int32_t whenGet_to);
  int32_t getBestPossiblePrefectValueByTriggerProvince(int32_t transactionIndex) const;
  bool isOpenPrefect(const AIStoreTransactionInfo& entry) const;
  int32_t FindFirstFreePrefectTransaction(int32_t maxTransactionIndex) const;

  // Ways to get a missing good or missing coins. `notForSale` are the goods that the payment still needs.
  bool hasTile(ForumTileType tile) const;
  VirtualStoreResponse gainGood(AIResourceType type, const AIResourceList& notForSale, int32_t turnleft,
                                int32_t comodusGain, int32_t reversedDeepLevel);
  VirtualStoreResponse gainGoodFromTiles(AIResourceType type, int32_t turnleft, int32_t comodusGain,
                                         int32_t reversedDeepLevel);
  int32_t ownCoins() const { return freeCoins(CurrentTransactionsIndex(), true) - contents.PartnersCoins; }
  bool gainGoodFromTile(const AIResourceList& goodsToGain, int32_t price);
  VirtualStoreResponse gainGoodFromMercator(AIResourceType type, const AIResourceList& notForSale,
                                            int32_t preventInfiniteLoop, bool shouldUseMinusDenarius);
  VirtualStoreResponse gainGoodFromPrefect(AIResourceType type, const AIResourceList& notForSale);
  Operation getAnyBuyMercatorTransactionsIndex(AIResourceType type) const;
  Operation getAnySellMercatorTransactionsIndex() const;
  int32_t coinsFor(Operation purchase) const;
  void buyGoodOnMercator(AIResourceType type, Operation operation);
  void triggerPrefectForGoods(int32_t province, int32_t transactionIndex, const AIResourceList& notForSale);
  int32_t triggerPrefectForCoinsIfPossible(int32_t maxTransactionIndex);
  VirtualStoreResponse gainCoins_noBuyOnMerkator(int32_t howMany, const AIResourceList& notForSale,
                                                 bool considerTakingGoodsOnPrefect, int32_t maxTransactionIndex,
                                                 bool shouldUseMinusDenarius);
  int32_t sellAnyGoodOnMercator(bool onlyExpensiveGoods, const AIResourceList& notForSale, int32_t maxTransactionIndex);
  Slot* chooseForSale(const AIStoreMercatorSingleTransaction& operation, const MercatorRow& row, int32_t entry,
                      bool onlyExpensiveGoods, const AIResourceList& notForSale);
  AIResourceType convertSaltGood(const AIStoreMercatorSingleTransaction& operation, const MercatorRow& row) const;
  int32_t sellAnyGoodOnMinusDenarius(const AIResourceList& notForSale);
  int32_t claudiusPompeiusTransaction(int32_t transactionIndex);
  void recordClaudiusSale(int32_t transactionIndex, AIResourceType good);
  int32_t findUnusedClaudiusPrefectIndex(int32_t maxTransactionIndex) const;

  AIPlayerState& playerState;
  bool isFishmarketOn;
  Contents contents;
};

}  // namespace game::ai
