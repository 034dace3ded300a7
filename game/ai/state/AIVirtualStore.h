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

/// An entry of the journal: what changed while it was the newest one, and what that leaves for entries after it.
struct AIStoreTransactionInfo {
  AIVirtualTransactionType type;
  /// The row of the Mercator or the Prefect, or -1.
  int32_t indexOnOtherArrayDependsOnType;
  int32_t coinBilans, coinMinBilans;
  int32_t freeSlotBilans, freeSlotMinBilans;
  /// The step of the searched line that added the entry.
  int32_t reversedDeepLevelTrigger;
};

/// One of the trades of a Mercator. While it is unknown, it may still become a purchase or a sale.
struct AIStoreMercatorSingleTransaction {
  bool HasRoom() const { return !maxOne || howMany == 0; }

  AIVirtualMercatorTransactionType type = AIVirtualMercatorTransactionType::Blocked;
  int32_t howMany = 0;
  AIResourceType resourceType = AIResourceType::Any;
  /// Only one good.
  bool maxOne = false;
  /// All trades of the Mercator are purchases, or all are sales.
  bool shouldBeOneType = false;
  /// A Mercator card or what acts like one, not a forum tile.
  bool isMercatorSource = false;
};

/// What the trades of a Mercator have in common.
struct AIMercatorTerms {
  bool maxOne = false;
  bool shouldBeOneType = false;
  bool isMercatorSource = true;
};

/// A player's storehouse and purse as the search plans them. A Mercator or Prefect of the line stays open: what it
/// traded or harvested is decided only when a later move lacks a good or coins, as far as room and coins allowed at
/// every point since. So the search never has to try all trades.
class AIVirtualStore {
public:
  static constexpr int32_t MaxTransactions = 30;
  static constexpr int32_t OperationsPerMercator = SextusSystem::TradeActionsCount;
  using MercatorRow = std::array<AIStoreMercatorSingleTransaction, OperationsPerMercator>;

  /// The state is its owner's, half built.
  AIVirtualStore(const ReadableGame& gameModel, AIPlayerState& playerState, const AIGameState& gameState);
  AIVirtualStore(const AIVirtualStore& from, AIPlayerState& playerState)
      : playerState(playerState), isFishmarketOn(from.isFishmarketOn), contents(from.contents) {}
  AIVirtualStore(const AIVirtualStore&) = delete;
  AIVirtualStore& operator=(const AIVirtualStore&) = delete;
  void CopySomeOfTheElements(const AIVirtualStore& objectToCopyFrom) { contents = objectToCopyFrom.contents; }

  // The journal.
  /// The entry that changes are booked on.
  int32_t CurrentTransactionsIndex() const { return static_cast<int32_t>(contents.Journal.size()) - 1; }
  const AIStoreTransactionInfo& Transaction(int32_t index) const { return contents.Journal.at(index); }
  /// Opens a Mercator with coins and trades; returns its row.
  int32_t AddMercatorTransaction(int32_t extraCoins, int32_t howManyMercatorTransactions, int32_t reversedDeepLevel,
                                 const AIMercatorTerms& terms = {});
  void AddPrefectTransaction(int32_t reversedDeepLevel);
  void AddDummyTransaction(int32_t reversedDeepLevel);
  const MercatorRow& Mercator(int32_t row) const { return contents.Mercators.at(row); }
  MercatorRow& Mercator(int32_t row) { return contents.Mercators.at(row); }
  int32_t MercatorsCount() const { return static_cast<int32_t>(contents.Mercators.size()); }
  /// A province, -1 while it is undecided, or PrefectPlayedForCoinsIndex.
  int32_t TriggeredProvince(int32_t row) const { return contents.Prefects.at(row); }
  int32_t PrefectsCount() const { return static_cast<int32_t>(contents.Prefects.size()); }
  /// The good sold as it was harvested, by its index in the rules; -1 while undecided, or NotUseClaudius.
  int32_t ClaudiusPompeiusTransaction(int32_t row) const { return contents.ClaudiusSales.at(row); }
  /// What may be added at an entry so that no later one falls short.
  int32_t CalculateHowManyFreeSlots(int32_t transactionIndex) const { return freeSlots(transactionIndex, false); }
  int32_t CalculateHowManyFreeCoins(int32_t transactionIndex) const { return freeCoins(transactionIndex, false); }

  // Coins, goods and fish.
  int32_t Coins() const { return contents.Coins; }
  int32_t HowManyFish() const { return contents.Fish; }
  void AddCoins(int32_t howMany);
  /// Goods without room are lost. -1 stands for the newest entry; the flags are for a good that is still to be chosen.
  void AddResources(int32_t howMany, AIResourceType type, int32_t transactionIndex = -1,
                    AIResourceTypeFlag flaggedResources = AIResourceTypeFlag::Empty);
  void AddFish(int32_t howMany) { addFish(howMany, CurrentTransactionsIndex()); }
  void RemoveColonistFromStorage();
  void ModifyGoodAtIndex_CurrentTransactionIndex(int32_t index, AIResourceType typeToSet);
  int32_t StoreSize() const { return contents.StoreSize; }
  AIResourceType GoodAt(int32_t slot) const { return contents.Slots[slot].Type; }
  int32_t HowManyNoVirtualResourcesOfType(AIResourceType type) const;
  int32_t HowManyCheap() const;
  /// The slot of the good that is missed least, or -1.
  int32_t FindResourcesIndexToDrop(int32_t whenGet_to) const;
  /// The good that is missed least, by how many there are of each; Any where none of the five is there.
  static AIResourceType FindResourceTypeToDrop(const std::array<int32_t, AIResourceTypesCount>& counts);
  /// Whether the good lay in the slot before the searched line.
  bool WasThereBefore(int32_t slot) const { return contents.Slots[slot].WhenGet == -1; }
  /// The goods that choices were spent as, in their order.
  const auto& ConvertedTo() const { return contents.ConvertedTo; }
  AIPrefectState& PrefectState() { return contents.Prefect; }
  const AIPrefectState& PrefectState() const { return contents.Prefect; }

  // What all of it is worth in coins: at most, and about.
  int32_t getCurrentStoreValueGorneOszacowanie() const;
  int32_t GetCurrentStoreValueOszacowanie() const;

  // Payments. A failed one may have changed the store: the caller puts it back. The rounds to the end and the gain of
  // Commodus decide whether forum tiles are spent.
  VirtualStoreResponse PayResourcesAndCoins(const AICost& costResources, int32_t coinsToPay, int32_t turnleft,
                                            int32_t comodusGain, int32_t reversedDeepLevel);
  VirtualStoreResponse PayCoins(int32_t howMany, bool shouldUseMinusDenarius);
  VirtualStoreResponse PayFish(int32_t howMany);

  std::string ToString() const;

private:
  struct Slot {
    AIResourceType Type = AIResourceType::Empty;
    /// The entry at which the good arrived; -1 for the goods of the start.
    int32_t WhenGet = -1;
    /// What a good to choose may still become.
    AIResourceTypeFlag Choices = AIResourceTypeFlag::Empty;
  };
  /// All that a copy takes over. No part allocates, and an overfull journal throws.
  struct Contents {
    int32_t StoreSize = AIConst::NormalStoreSize;
    int32_t Coins = 0;
    /// Part of the coins of the start. They pay for everything but what forum tiles sell.
    int32_t PartnersCoins = 0;
    int32_t Fish = 0;
    /// Coins and goods, kept up to date by most changes.
    int32_t Value = 0;
    std::array<Slot, AIConst::AgripinaStoreSize> Slots;
    boost::container::static_vector<AIStoreTransactionInfo, MaxTransactions> Journal;
    boost::container::static_vector<MercatorRow, MaxTransactions> Mercators;
    boost::container::static_vector<int32_t, MaxTransactions> Prefects;
    std::array<int32_t, AIConst::ClaudiusPompeiusMaxTransactions> ClaudiusSales;
    boost::container::static_vector<AIResourceType, 64> ConvertedTo;
    AIPrefectState Prefect;
  };
  /// A trade of the journal.
  struct Operation {
    explicit operator bool() const { return Entry != -1; }
    friend bool operator==(const Operation&, const Operation&) = default;

    int32_t Entry = -1;
    int32_t Column = -1;
  };

  std::span<Slot> slots() { return {contents.Slots.data(), static_cast<size_t>(contents.StoreSize)}; }
  std::span<const Slot> slots() const { return {contents.Slots.data(), static_cast<size_t>(contents.StoreSize)}; }
  void readStorehouse(const ReadableGame& gameModel);

  // Bookkeeping, without any checks.
  void addNewTransaction(AIVirtualTransactionType type, int32_t row, int32_t coins, int32_t freeSlots, int32_t level);
  void modifyCoinsAtindex_noChecks(int32_t transactionIndex, int32_t howMany);
  void modifyFreeSlotsAtIndex_noChecks(int32_t transactionIndex, int32_t howMany);
  int32_t freeSlots(int32_t transactionIndex, bool fromMinimum) const;
  int32_t freeCoins(int32_t transactionIndex, bool fromMinimum) const;
  void cleanResource_noChecks(Slot& slot);
  void addFish(int32_t howMany, int32_t transactionIndex);

  // Parts of a payment. Each takes off the needs what it paid.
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

  // How a missing good or missing coins are found. notForSale are the goods that the payment still needs.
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
  bool makeRoomOnMercator(const AIResourceList& notForSale, int32_t transactionIndex);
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
