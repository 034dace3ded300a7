#include "game/ai/state/AIVirtualStore.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIPlayerState.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game::ai {

using enum VirtualStoreResponse;

AIVirtualStore::AIVirtualStore(const ReadableGame& gameModel, AIPlayerState& playerState, const AIGameState& gameState)
    : playerState(playerState),
      isFishmarketOn(!gameState.FishMarket.spots.empty()),
      contents{.Slots = {},
               .Journal = {},
               .Mercators = {},
               .Prefects = {},
               .ClaudiusSales = {},
               .ConvertedTo = {},
               .Prefect = AIPrefectState(gameState.board)} {
  if (playerState.ownedTiles.HasForumTile(ForumTileType::ClaudiaAgrippina)) {
    contents.StoreSize = AIConst::AgripinaStoreSize;
  }
  contents.ClaudiusSales.fill(-1);
  readStorehouse(gameModel);
}

void AIVirtualStore::readStorehouse(const ReadableGame& gameModel) {
  const auto& players = gameModel.GetSystem<PlayersSystem>();
  contents.Coins = gameModel.GetComponentData<game::Coins>(players.GetPlayerEntityWithID(playerState.playerId)).Value;
  if (playerState.partnerID != -1) {
    contents.PartnersCoins =
        gameModel.GetComponentData<game::Coins>(players.GetPlayerEntityWithID(playerState.partnerID)).Value;
    contents.Coins += contents.PartnersCoins;
  }
  contents.Value = contents.Coins;

  // A damaged saved game may have invalid slots.
  const auto slot = [&](int32_t index) -> Slot& {
    if (index < 0 || index >= contents.StoreSize)
      throw std::out_of_range("a storehouse holds more than it has room for");
    return slots()[index];
  };
  const auto& storehouses = gameModel.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerState.playerId);
  int32_t fish = 0;
  int32_t used = 0;
  for (const GoodTypeWithQuantity& good : storehouses.GetGoodsAsList(storehouse)) {
    if (good.GoodType == GoodType::FISH) {
      fish += good.Quantity;
      continue;
    }
    for (int32_t i = 0; i < good.Quantity; ++i) {
      const AIResourceType type = EnumsAI::GetAIGoodType(good.GoodType);
      slot(used++).Type = type;
      contents.Value += EnumsAI::GetStorageValue(type);
    }
  }
  const int32_t colonists = gameModel.GetComponentData<ColonistsCount>(storehouse).GetTotalCount();
  for (int32_t i = 0; i < colonists; ++i) slot(contents.StoreSize - 1 - i).Type = AIResourceType::Colonist;

  addNewTransaction(AIVirtualTransactionType::Regular, -1, contents.Coins, contents.StoreSize - used - colonists, 0);
  AddFish(fish);
}

void AIVirtualStore::addNewTransaction(AIVirtualTransactionType type, int32_t row, int32_t coins, int32_t freeSlots,
                                       int32_t level) {
  contents.Journal.push_back({type, row, coins, coins, freeSlots, freeSlots, level});
}

int32_t AIVirtualStore::AddMercatorTransaction(int32_t extraCoins, int32_t howManyMercatorTransactions,
                                               int32_t reversedDeepLevel, const AIMercatorTerms& terms) {
  contents.Coins += extraCoins;
  contents.Value += extraCoins;
  MercatorRow row;
  for (int32_t column = 0; column < OperationsPerMercator; ++column) {
    const auto type = column < howManyMercatorTransactions ? AIVirtualMercatorTransactionType::Unknown
                                                           : AIVirtualMercatorTransactionType::Blocked;
    row[column] = {type, 0, AIResourceType::Any, terms.maxOne, terms.shouldBeOneType, terms.isMercatorSource};
  }
  contents.Mercators.push_back(row);
  const int32_t index = MercatorsCount() - 1;
  addNewTransaction(AIVirtualTransactionType::Mercator, index, extraCoins, 0, reversedDeepLevel);
  addNewTransaction(AIVirtualTransactionType::Regular, -1, 0, 0, reversedDeepLevel);
  return index;
}

void AIVirtualStore::AddPrefectTransaction(int32_t reversedDeepLevel) {
  contents.Prefects.push_back(-1);
  addNewTransaction(AIVirtualTransactionType::Prefect, PrefectsCount() - 1, 0, 0, reversedDeepLevel);
  addNewTransaction(AIVirtualTransactionType::Regular, -1, 0, 0, reversedDeepLevel);
}

void AIVirtualStore::AddDummyTransaction(int32_t reversedDeepLevel) {
  addNewTransaction(AIVirtualTransactionType::NoType, -1, 0, 0, reversedDeepLevel);
  addNewTransaction(AIVirtualTransactionType::Regular, -1, 0, 0, reversedDeepLevel);
}

void AIVirtualStore::modifyCoinsAtindex_noChecks(int32_t transactionIndex, int32_t howMany) {
  contents.Coins += howMany;
  AIStoreTransactionInfo& entry = contents.Journal.at(transactionIndex);
  entry.coinBilans += howMany;
  entry.coinMinBilans = transactionIndex == 0 ? entry.coinBilans : std::min(entry.coinMinBilans, entry.coinBilans);
}

void AIVirtualStore::modifyFreeSlotsAtIndex_noChecks(int32_t transactionIndex, int32_t howMany) {
  AIStoreTransactionInfo& entry = contents.Journal.at(transactionIndex);
  entry.freeSlotBilans += howMany;
  entry.freeSlotMinBilans =
      transactionIndex == 0 ? entry.freeSlotBilans : std::min(entry.freeSlotMinBilans, entry.freeSlotBilans);
}

namespace {

/// The number of coins or slots that are free at an entry of the journal: the sum of all changes up to this entry,
/// limited by the lowest balance after it.
template <typename Journal, typename Balance, typename Minimum>
int32_t freeAt(const Journal& journal, int32_t entry, bool fromMinimum, Balance balance, Minimum minimum) {
  const auto current = static_cast<int32_t>(journal.size()) - 1;
  if (fromMinimum && current < 2) return journal[0].*minimum;
  int32_t sum = 0;
  int32_t free = fromMinimum ? journal[0].*minimum : journal[0].*balance;
  for (int32_t i = 0; i <= current; ++i) {
    sum += journal[i].*balance;
    if (i == 0) continue;
    if (i == entry) free = sum;
    if (i >= entry && i < current) free = std::min(free, sum + journal[i + 1].*minimum);
  }
  return entry >= current ? sum : free;
}

}  // namespace

int32_t AIVirtualStore::freeSlots(int32_t transactionIndex, bool fromMinimum) const {
  return freeAt(contents.Journal, transactionIndex, fromMinimum, &AIStoreTransactionInfo::freeSlotBilans,
                &AIStoreTransactionInfo::freeSlotMinBilans);
}

int32_t AIVirtualStore::freeCoins(int32_t transactionIndex, bool fromMinimum) const {
  return freeAt(contents.Journal, transactionIndex, fromMinimum, &AIStoreTransactionInfo::coinBilans,
                &AIStoreTransactionInfo::coinMinBilans);
}

void AIVirtualStore::AddCoins(int32_t howMany) {
  modifyCoinsAtindex_noChecks(CurrentTransactionsIndex(), howMany);
  contents.Value += howMany;
}

void AIVirtualStore::AddResources(int32_t howMany, AIResourceType type, int32_t transactionIndex,
                                  AIResourceTypeFlag flaggedResources) {
  const int32_t entry = transactionIndex == -1 ? CurrentTransactionsIndex() : transactionIndex;
  for (Slot& slot : slots()) {
    if (howMany == 0) return;
    if (slot.Type != AIResourceType::Empty) continue;
    slot = {type, entry, type == AIResourceType::ToChooseFromFlag ? flaggedResources : AIResourceTypeFlag::Empty};
    contents.Value += EnumsAI::GetStorageValue(type);
    modifyFreeSlotsAtIndex_noChecks(entry, -1);
    --howMany;
  }
}

void AIVirtualStore::cleanResource_noChecks(Slot& slot) {
  contents.Value -= EnumsAI::GetStorageValue(slot.Type);
  slot.Type = AIResourceType::Empty;
  contents.Journal.back().freeSlotBilans += 1;
}

void AIVirtualStore::RemoveColonistFromStorage() {
  const auto found = std::ranges::find(slots(), AIResourceType::Colonist, &Slot::Type);
  if (found != slots().end()) cleanResource_noChecks(*found);
}

void AIVirtualStore::ModifyGoodAtIndex_CurrentTransactionIndex(int32_t index, AIResourceType typeToSet) {
  Slot& slot = slots()[index];
  contents.Value += EnumsAI::GetStorageValue(typeToSet) - EnumsAI::GetStorageValue(slot.Type);
  slot.Type = typeToSet;
  slot.WhenGet = CurrentTransactionsIndex();
}

void AIVirtualStore::addFish(int32_t howMany, int32_t transactionIndex) {
  int32_t left = howMany;
  for (Slot& slot : slots()) {
    if (left == 0) break;
    if (slot.Type != AIResourceType::Fish) continue;
    slot.Type = AIResourceType::TwoFish;
    --left;
  }
  int32_t newSlots = 0;
  for (Slot& slot : slots()) {
    if (left == 0) break;
    if (slot.Type != AIResourceType::Empty) continue;
    slot = {left > 1 ? AIResourceType::TwoFish : AIResourceType::Fish, transactionIndex};
    left -= std::min(left, 2);
    ++newSlots;
  }
  contents.Fish += howMany - left;
  AIStoreTransactionInfo& entry = contents.Journal.at(transactionIndex);
  entry.freeSlotBilans -= newSlots;
  entry.freeSlotMinBilans = std::min(entry.freeSlotMinBilans, entry.freeSlotBilans);
}

VirtualStoreResponse AIVirtualStore::PayFish(int32_t howMany) {
  if (contents.Fish < howMany) return NoResourse;
  contents.Fish -= howMany;
  for (const AIResourceType type : {AIResourceType::Fish, AIResourceType::TwoFish}) {
    for (Slot& slot : slots()) {
      if (howMany == 0) return OK;
      if (slot.Type != type) continue;
      if (type == AIResourceType::TwoFish && howMany == 1) {
        slot.Type = AIResourceType::Fish;
        return OK;
      }
      howMany -= type == AIResourceType::TwoFish ? 2 : 1;
      cleanResource_noChecks(slot);
    }
  }
  return OK;
}

int32_t AIVirtualStore::HowManyNoVirtualResourcesOfType(AIResourceType type) const {
  return static_cast<int32_t>(std::ranges::count(slots(), type, &Slot::Type));
}

int32_t AIVirtualStore::HowManyCheap() const {
  return static_cast<int32_t>(std::ranges::count_if(slots(), EnumsAI::IsCheap, &Slot::Type));
}

AIVirtualStore::Slot* AIVirtualStore::findSlot(AIResourceType type, int32_t whenGet_to) {
  const auto found =
      std::ranges::find_if(slots(), [&](const Slot& slot) { return slot.Type == type && slot.WhenGet <= whenGet_to; });
  return found == slots().end() ? nullptr : &*found;
}

AIVirtualStore::Slot* AIVirtualStore::findMostExpensive(const AIResourceList& notForSale, int32_t whenGet_to) {
  Slot* best = nullptr;
  int32_t bestValue = 0;
  for (Slot& slot : slots()) {
    const int32_t value = EnumsAI::GetStorageValue(slot.Type);
    if (value <= bestValue || slot.WhenGet > whenGet_to) continue;
    if (std::ranges::find(notForSale, slot.Type) != notForSale.end()) continue;
    bestValue = value;
    best = &slot;
  }
  return best;
}

AIResourceType AIVirtualStore::FindResourceTypeToDrop(const std::array<int32_t, AIResourceTypesCount>& counts) {
  // Surplus cheap goods are given up first, then a tool, and the dear goods last.
  constexpr std::pair<AIResourceType, int32_t> Order[] = {
      {AIResourceType::Brick, 2}, {AIResourceType::Food, 2}, {AIResourceType::Tool, 1}, {AIResourceType::Food, 1},
      {AIResourceType::Brick, 1}, {AIResourceType::Wine, 1}, {AIResourceType::Cloth, 1}};
  for (const auto& [type, atLeast] : Order) {
    if (counts[static_cast<size_t>(type)] >= atLeast) return type;
  }
  return AIResourceType::Any;
}

int32_t AIVirtualStore::FindResourcesIndexToDrop(int32_t whenGet_to) const {
  std::array<int32_t, AIResourceTypesCount> counts{};
  for (const Slot& slot : slots()) {
    if (slot.WhenGet <= whenGet_to) ++counts[static_cast<size_t>(slot.Type)];
  }
  const AIResourceType type = FindResourceTypeToDrop(counts);
  const auto found =
      std::ranges::find_if(slots(), [&](const Slot& slot) { return slot.Type == type && slot.WhenGet <= whenGet_to; });
  return found == slots().end() ? -1 : static_cast<int32_t>(found - slots().begin());
}

bool AIVirtualStore::isOpenPrefect(const AIStoreTransactionInfo& entry) const {
  return entry.type == AIVirtualTransactionType::Prefect &&
         TriggeredProvince(entry.indexOnOtherArrayDependsOnType) == -1;
}

int32_t AIVirtualStore::FindFirstFreePrefectTransaction(int32_t maxTransactionIndex) const {
  for (int32_t entry = 1; entry < CurrentTransactionsIndex() && entry <= maxTransactionIndex; ++entry) {
    if (isOpenPrefect(Transaction(entry))) return entry;
  }
  return -1;
}

int32_t AIVirtualStore::getCurrentStoreValueGorneOszacowanie() const {
  const auto open = static_cast<int32_t>(std::ranges::count(contents.Prefects, -1));
  return contents.Value + open * contents.Prefect.MaxStorageValueToTrigger_OnStart(playerState.playerId);
}

int32_t AIVirtualStore::GetCurrentStoreValueOszacowanie() const {
  const int32_t prefect = FindFirstFreePrefectTransaction(MaxTransactions);
  if (prefect == -1) return contents.Value;
  return contents.Value +
         std::max(contents.Prefect.BankData().CoinsCollected(), getBestPossiblePrefectValueByTriggerProvince(prefect));
}

int32_t AIVirtualStore::getBestPossiblePrefectValueByTriggerProvince(int32_t transactionIndex) const {
  return std::min(CalculateHowManyFreeSlots(transactionIndex) * EnumsAI::GetStorageValue(AIResourceType::Cloth),
                  contents.Prefect.MaxStorageValueToTrigger_OnStart(playerState.playerId));
}

VirtualStoreResponse AIVirtualStore::PayResourcesAndCoins(const AICost& costResources, int32_t coinsToPay,
                                                          int32_t turnleft, int32_t comodusGain,
                                                          int32_t reversedDeepLevel) {
  if (getCurrentStoreValueGorneOszacowanie() < coinsToPay) return NoResourse;
  constexpr int32_t MaxRounds = 100;
  AICost needs = costResources;
  for (int32_t round = 0; round < MaxRounds; ++round) {
    payWithGoods(needs);
    payWithChoices(needs);
    AIResourceList missing;
    for (const auto& need : needs) {
      if (need.Quantity >= 1) missing.push_back(need.ResourceType);
    }
    if (missing.empty()) return PayCoins(coinsToPay, true);
    const auto gained = gainGood(missing.front(), missing, turnleft, comodusGain, reversedDeepLevel);
    if (gained == OK) continue;
    if (gained != NoResourse || !payWithSalt(needs)) return NoResourse;
  }
  throw std::logic_error("AI: a payment would never end");
}

void AIVirtualStore::pay(AIResourceWithQuantity& need, Slot& slot) {
  cleanResource_noChecks(slot);
  --need.Quantity;
}

/// Pays with the wanted goods. Where any good will do, takes the good that the player needs least.
void AIVirtualStore::payWithGoods(AICost& needs) {
  for (auto& need : needs) {
    while (need.Quantity >= 1) {
      Slot* const slot = findSlot(need.ResourceType, AnyTime);
      if (!slot) break;
      pay(need, *slot);
    }
  }
  for (auto& need : needs) {
    if (need.ResourceType != AIResourceType::Any || need.Quantity < 1) continue;
    const int32_t spare = FindResourcesIndexToDrop(AnyTime);
    if (spare != -1) pay(need, slots()[spare]);
  }
}

/// Pays with goods that are still to be chosen. The needed types are chosen for them.
void AIVirtualStore::payWithChoices(AICost& needs) {
  for (auto& need : needs) {
    if (need.ResourceType > AIResourceType::TwoFish) continue;
    const auto wanted = static_cast<int32_t>(EnumsAI::ConvertToFlaggedType(need.ResourceType));
    for (Slot& slot : slots()) {
      if (need.Quantity < 1) break;
      if (slot.Type != AIResourceType::ToChooseFromFlag || (static_cast<int32_t>(slot.Choices) & wanted) == 0) continue;
      contents.ConvertedTo.push_back(need.ResourceType);
      pay(need, slot);
    }
  }
}

bool AIVirtualStore::payWithSalt(AICost& needs) {
  for (auto& need : needs) {
    while (need.Quantity >= 1) {
      Slot* const salt = findSlot(AIResourceType::Salt, AnyTime);
      if (!salt) return false;
      pay(need, *salt);
    }
  }
  return true;
}

VirtualStoreResponse AIVirtualStore::PayCoins(int32_t howMany, bool shouldUseMinusDenarius) {
  if (getCurrentStoreValueGorneOszacowanie() < howMany) return TooLowStorageValue;
  if (contents.Coins < howMany) {
    const auto raised = gainCoins_noBuyOnMerkator(howMany - contents.Coins, {}, true, CurrentTransactionsIndex(),
                                                  shouldUseMinusDenarius);
    if (raised != OK) return raised;
    if (contents.Coins < howMany) {
      throw std::logic_error("The payment was reported as done, but coins are still missing");
    }
  }
  AddCoins(-howMany);
  return OK;
}

std::string AIVirtualStore::ToString() const {
  std::string text = "[";
  for (const Slot& slot : slots()) text += fmt::format("{}{}", text.size() > 1 ? "|" : "", NameOf(slot.Type));
  text += fmt::format("] $={} provinces:[", contents.Coins);
  const size_t start = text.size();
  for (const bool active : contents.Prefect.BankData().IsProvineActive) {
    text += fmt::format("{}{}", text.size() > start ? "|" : "", active ? "*" : "_");
  }
  return text + "]";
}

}  // namespace game::ai
