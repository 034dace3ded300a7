/*
 * Supplies a good or coins that a payment lacks by settling choices that earlier moves left open.
 * gainGood asks the forum tiles first, then open Mercator trades and open harvests, in an order
 * that depends on the kind of good. A purchase that lacks coins calls gainCoins_noBuyOnMerkator,
 * which sells goods or triggers harvests but never buys, so the two can't call each other in
 * circles. All these ways change the same slots, journal, Prefect state and tiles, and none undoes
 * its earlier steps when a later one fails. The _noChecks methods test nothing, so room and coins
 * have to be checked before they are called.
 */
#include <algorithm>
#include <stdexcept>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIPlayerState.h"
#include "game/ai/state/AIVirtualStore.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/forum/GaiusMarcellusSystem.h"
#include "game/rules/forum/MinusDenariusSystem.h"
#include "game/rules/forum/QuintusSystem.h"
#include "game/rules/model/EnumsLogic.h"

// How AIVirtualStore gets a missing good or missing coins: by forum tiles, and by deciding the open trades and harvests
// of earlier moves. The first way that works is taken.

namespace game::ai {

using enum VirtualStoreResponse;
using Trade = AIVirtualMercatorTransactionType;

namespace {

// Looks at all columns of the row, because the callers use it to keep one Mercator from both
// buying and selling the same good.
bool trades(const AIVirtualStore::MercatorRow& row, Trade trade, AIResourceType good) {
  return std::ranges::any_of(
      row, [&](const auto& operation) { return operation.type == trade && operation.resourceType == good; });
}

// Without shouldBeOneType any mix is allowed. With it, one trade fixes the direction of the whole
// row: if the columns are Buy and Unknown, a further Buy passes and a Sell is refused. Reading the
// flag from row[0] is enough, as the trades of a Mercator share it.
bool canPerformeTransactionType(const AIVirtualStore::MercatorRow& row, Trade trade) {
  const Trade other = trade == Trade::Buy ? Trade::Sell : Trade::Buy;
  return !row[0].shouldBeOneType || std::ranges::find(row, other, &AIStoreMercatorSingleTransaction::type) == row.end();
}

}  // namespace

bool AIVirtualStore::hasTile(ForumTileType tile) const {
  return playerState.HasForumTile(tile);
}

// Tries tiles, trades and harvests in turn and stops at the first success. A failed attempt may
// already have sold goods or triggered a harvest, and the next attempt then works on that changed
// store.
VirtualStoreResponse AIVirtualStore::gainGood(AIResourceType type, const AIResourceList& notForSale, int32_t turnleft,
                                              int32_t comodusGain, int32_t reversedDeepLevel) {
  const auto fromTiles = gainGoodFromTiles(type, turnleft, comodusGain, reversedDeepLevel);
  // At index 0 or below there is no earlier move whose trade or harvest could still be decided, so
  // the answer of the tiles is final.
  if (fromTiles == OK || CurrentTransactionsIndex() <= 0) return fromTiles;
  // Cheap goods are bought first and harvested only if that fails. Other goods are harvested
  // first, which spends no coins on them.
  if (EnumsAI::IsCheap(type)) {
    return gainGoodFromMercator(type, notForSale, 0, true) == OK ? OK : gainGoodFromPrefect(type, notForSale);
  }
  return gainGoodFromPrefect(type, notForSale) == OK ? OK : gainGoodFromMercator(type, notForSale, 0, true);
}

// The first tile that the player has and that suits the good decides the result. If it can't be
// used, for example for lack of room, NoResourse is returned and the tiles further down aren't
// tried, so the order of the checks matters.
VirtualStoreResponse AIVirtualStore::gainGoodFromTiles(AIResourceType type, int32_t turnleft, int32_t comodusGain,
                                                       int32_t reversedDeepLevel) {
  // The tile is marked as used only after its goods have been stored and paid for. A refused
  // attempt therefore leaves both the store and the tile as they were.
  const auto use = [&](ForumTileType tile, const AIResourceList& goods, int32_t price, int32_t additionalInfo) {
    if (!gainGoodFromTile(goods, price)) return NoResourse;
    playerState.UseForumTile(tile, false, additionalInfo, reversedDeepLevel);
    return OK;
  };
  if (type == AIResourceType::Tool && hasTile(ForumTileType::Commodus)) {
    // A gain of one tool is accepted only near the end: with comodusGain 1 the tile is refused at
    // turnleft 11 and used at turnleft 10. From a gain of 2 on, the turn doesn't matter, and a
    // gain of 0 is refused at any time.
    if (comodusGain < 1 || (turnleft > 10 && comodusGain < 2)) return NoResourse;
    return use(ForumTileType::Commodus, AIResourceList(comodusGain, AIResourceType::Tool), 0, -1);
  }
  if (EnumsAI::IsCheap(type) && hasTile(ForumTileType::Laurentius)) {
    return use(ForumTileType::Laurentius, {AIResourceType::Brick, AIResourceType::Food}, 0, -1);
  }
  // Salt pays for any good.
  if (hasTile(ForumTileType::Spurius)) return use(ForumTileType::Spurius, {AIResourceType::Salt}, 0, -1);
  if (hasTile(ForumTileType::Tiberius)) {
    const auto& provinces = contents.Prefect.BankData().IsProvineActive;
    for (int32_t province = 0; province < static_cast<int32_t>(provinces.size()); ++province) {
      const AIResourceType bonus = contents.Prefect.GetBonusResourceFromProvince(province);
      // Takes the first active province whose bonus is the wanted good. For Any, the first active
      // province will do, whatever its bonus is. The province is stored with the use of the tile
      // as its additional info.
      if (!provinces[province] || (type != bonus && type != AIResourceType::Any)) continue;
      return use(ForumTileType::Tiberius, {bonus}, 0, province);
    }
    return NoResourse;
  }
  if (type == AIResourceType::Food && hasTile(ForumTileType::Quintus)) {
    // The quantity sets the goods, the price and the stored info together. The whole quantity must
    // fit and be affordable, so a player with room for two gets nothing when three are tried.
    const int32_t quantity = turnleft < AIConst::QuintusMinimumBuySwitch ? 3 : 2;
    return use(ForumTileType::Quintus, AIResourceList(quantity, AIResourceType::Food),
               QuintusSystem::FoodValue * quantity, quantity);
  }
  return NoResourse;
}

// All or nothing: AddResources drops goods that have no room, so the room for the whole list is
// checked first. For example, a tile that gives brick and food is refused if only one slot is
// free.
bool AIVirtualStore::gainGoodFromTile(const AIResourceList& goodsToGain, int32_t price) {
  const int32_t current = CurrentTransactionsIndex();
  // The coins are compared only if there is a price. ownCoins can fall below zero once the
  // partner's part is subtracted, and that must not block a tile that costs nothing.
  if ((price > 0 && ownCoins() < price) || freeSlots(current, true) < static_cast<int32_t>(goodsToGain.size())) {
    return false;
  }
  for (const AIResourceType good : goodsToGain) AddResources(1, good);
  modifyCoinsAtindex_noChecks(current, -price);
  return true;
}

// Finds a trade that can take one more purchase of the good. A trade that already buys it, or buys
// Any, wins over an undecided one, which keeps undecided trades open for other uses. Within each
// kind the last match wins, so later moves are preferred. Entry 0 and the newest entry are left
// out.
AIVirtualStore::Operation AIVirtualStore::getAnyBuyMercatorTransactionsIndex(AIResourceType type) const {
  Operation purchase, unknown;
  for (int32_t entry = 1; entry < CurrentTransactionsIndex(); ++entry) {
    if (Transaction(entry).type != AIVirtualTransactionType::Mercator) continue;
    const MercatorRow& row = Mercator(Transaction(entry).indexOnOtherArrayDependsOnType);
    // Skips a Mercator that already sells this good, and one whose trades must all be sales.
    if (trades(row, Trade::Sell, type) || !canPerformeTransactionType(row, Trade::Buy)) continue;
    for (int32_t column = 0; column < OperationsPerMercator; ++column) {
      const auto& operation = row[column];
      const bool sameGood = operation.resourceType == type || operation.resourceType == AIResourceType::Any;
      if (operation.type == Trade::Buy && sameGood && operation.HasRoom()) purchase = {entry, column};
      if (operation.type == Trade::Unknown) unknown = {entry, column};
    }
  }
  return purchase ? purchase : unknown;
}

// Buys one good at an earlier move. The slot must be free from that entry on, and coins that are
// lacking are raised only from trades and harvests up to that entry, since later income can't pay
// for an earlier purchase.
VirtualStoreResponse AIVirtualStore::gainGoodFromMercator(AIResourceType type, const AIResourceList& notForSale,
                                                          int32_t preventInfiniteLoop, bool shouldUseMinusDenarius) {
  if (preventInfiniteLoop > 100) {
    throw std::logic_error("AI: gainGoodFromMercator would call itself for ever");
  }
  const Operation operation = getAnyBuyMercatorTransactionsIndex(type);
  if (!operation || CalculateHowManyFreeSlots(operation.Entry) < 1) return NoResourse;
  // Only the difference is raised. If the good costs 5 and 3 coins are free at the entry,
  // gainCoins_noBuyOnMerkator is asked for 2.
  const int32_t missing = EnumsAI::GetStorageValue(type) - coinsFor(operation);
  if (missing > 0) {
    const auto raised = gainCoins_noBuyOnMerkator(missing, notForSale, false, operation.Entry, shouldUseMinusDenarius);
    // Raising coins can trigger a harvest whose goods take up slots, so the room found before may
    // be gone.
    if (CalculateHowManyFreeSlots(operation.Entry) < 1) return NoResourse;
    if (raised != OK) return raised;
    // A sale made to raise the coins may have turned the chosen undecided trade into a Sell. The
    // search then starts again with the trades that are left, this time without the tile
    // MinusDenarius. The counter ends a chain of restarts that doesn't settle.
    if (getAnyBuyMercatorTransactionsIndex(type) != operation)
      return gainGoodFromMercator(type, notForSale, preventInfiniteLoop + 1, false);
  }
  buyGoodOnMercator(type, operation);
  return OK;
}

/// The coins that are free for a purchase. The partner's coins can be spent at Mercators, but not by forum tiles.
int32_t AIVirtualStore::coinsFor(Operation purchase) const {
  const bool isAtMercator = Mercator(Transaction(purchase.Entry).indexOnOtherArrayDependsOnType)[0].isMercatorSource;
  return CalculateHowManyFreeCoins(purchase.Entry) - (isAtMercator ? 0 : contents.PartnersCoins);
}

// Expects that the caller has checked coins and room at the entry. If no slot is empty at present,
// nothing changes, neither the trade nor the journal.
void AIVirtualStore::buyGoodOnMercator(AIResourceType type, Operation operation) {
  const auto slot = std::ranges::find(slots(), AIResourceType::Empty, &Slot::Type);
  if (slot == slots().end()) return;
  *slot = {type, operation.Entry};
  auto& trade = Mercator(Transaction(operation.Entry).indexOnOtherArrayDependsOnType)[operation.Column];
  // The tile makes only the first brick of a trade free, and only if a Mercator card or an equal
  // action makes the trade. This has to be read before howMany is raised, as the count is never 0
  // afterwards. The free brick still takes a slot.
  const bool isFree = type == AIResourceType::Brick && trade.howMany == 0 && trade.isMercatorSource &&
                      hasTile(ForumTileType::FaustusMarcellus);
  trade.type = Trade::Buy;
  trade.resourceType = type;
  ++trade.howMany;
  modifyFreeSlotsAtIndex_noChecks(operation.Entry, -1);
  if (!isFree) modifyCoinsAtindex_noChecks(operation.Entry, -EnumsAI::GetStorageValue(type));
}

// Settles the first harvest that is still undecided. One free slot is enough to go ahead, even if
// the province yields more goods. The province is chosen before anything changes, so a failure
// here leaves the store untouched.
VirtualStoreResponse AIVirtualStore::gainGoodFromPrefect(AIResourceType type, const AIResourceList& notForSale) {
  const int32_t entry = FindFirstFreePrefectTransaction(CurrentTransactionsIndex());
  if (entry == -1 || CalculateHowManyFreeSlots(entry) < 1) return NoResourse;
  const int32_t province = contents.Prefect.FindBestProvinceIdToTrigerForSpecificResourse(type, playerState);
  if (province == -1) return NoResourse;
  triggerPrefectForGoods(province, entry, notForSale);
  return OK;
}

// Carries out a harvest as if it had been decided at the given entry: coins, fish and goods are
// all booked there, so that the moves after it are checked against them. The entry must belong to
// a Prefect without a province, because its row is overwritten at the end.
void AIVirtualStore::triggerPrefectForGoods(int32_t province, int32_t transactionIndex,
                                            const AIResourceList& notForSale) {
  AIPrefectState& prefect = contents.Prefect;
  prefect.ActivatePrivince(province);
  if (prefect.ShouldGetCoinsForTradeingPost(province, playerState.playerId))
    modifyCoinsAtindex_noChecks(transactionIndex, TradingPostSystem::CoinsForFrancincense);

  AIResourceList goods;
  AIResourceTypeFlag choices = AIResourceTypeFlag::Empty;
  bool withBonus = false;
  // Exactly one branch handles the bonus. With the fish market the province gives its fish
  // instead, and these are read before ClearFish empties the province. With LinusPompeius the
  // bonus becomes one good of open type, or two with hasPrefectMagnus, limited to what the
  // province produces. Otherwise the bonus comes with the ordinary goods.
  if (isFishmarketOn) {
    addFish(prefect.BankData().HowManyFish[province], transactionIndex);
    prefect.ClearFish(province);
  } else if (hasTile(ForumTileType::LinusPompeius)) {
    choices = prefect.ProducedInProvince(province);
    goods.assign(playerState.hasPrefectMagnus ? 2 : 1, AIResourceType::ToChooseFromFlag);
  } else {
    withBonus = true;
  }
  for (const AIResourceType good : prefect.GetResourcesFromProvince(province, withBonus, playerState)) {
    goods.push_back(good);
  }

  const AIResourceType bonus = prefect.GetBonusResourceFromProvince(province);
  // Sells one bonus good at once if the harvest doesn't fit and the payment needs fewer of that
  // good than arrive. With 2 free slots, 3 goods of which 2 are the bonus, and 1 of them needed,
  // one is sold and the other two fit. The count comparison also guarantees that find below hits
  // an element.
  if (hasTile(ForumTileType::ClaudiusPompeius) &&
      CalculateHowManyFreeSlots(transactionIndex) < static_cast<int32_t>(goods.size()) &&
      std::ranges::count(goods, bonus) > std::ranges::count(notForSale, bonus)) {
    // The good is sold during the harvest, so it never needs a slot.
    goods.erase(std::ranges::find(goods, bonus));
    modifyCoinsAtindex_noChecks(transactionIndex, EnumsAI::GetStorageValue(bonus));
    recordClaudiusSale(transactionIndex, bonus);
  }
  if (hasTile(ForumTileType::DonatusPompeius))
    modifyCoinsAtindex_noChecks(transactionIndex, prefect.ProvinceCoinValue(province));
  for (const AIResourceType good : goods) {
    // Any can't stay as a stored type here: it becomes a good whose type is chosen when it is
    // spent, with all normal goods as options. The other goods get the options collected above,
    // which are Empty unless LinusPompeius set them.
    if (good == AIResourceType::Any) {
      AddResources(1, AIResourceType::ToChooseFromFlag, transactionIndex, AIResourceTypeFlag::AnyNormal);
    } else {
      AddResources(1, good, transactionIndex, choices);
    }
  }
  if (prefect.IsNillFloodToken(province)) prefect.MoveNillFloodIndex();
  // Storing the province closes the harvest. From now on the row no longer counts as undecided,
  // and a sale by ClaudiusPompeius can refer to it.
  contents.Prefects[Transaction(transactionIndex).indexOnOtherArrayDependsOnType] = province;
}

// Settles the first undecided harvest up to the given entry by taking the collected coins. Returns
// 0 and changes nothing if there is none.
int32_t AIVirtualStore::triggerPrefectForCoinsIfPossible(int32_t maxTransactionIndex) {
  const int32_t entry = FindFirstFreePrefectTransaction(maxTransactionIndex);
  if (entry == -1) return 0;
  // Read before TakeCoins, which changes the state that the amount comes from.
  const int32_t coins = contents.Prefect.BankData().CoinsCollected();
  contents.Prefect.TakeCoins();
  if (isFishmarketOn) {
    contents.Prefect.AddFishToAllProvinces();
    AddResources(1, AIResourceType::Salt, entry);
  }
  modifyCoinsAtindex_noChecks(entry, coins);
  // These coins are additional worth and not a good turned into coins, so Value has to rise with
  // them.
  contents.Value += coins;
  contents.Prefects[Transaction(entry).indexOnOtherArrayDependsOnType] = AIConst::PrefectPlayedForCoinsIndex;
  return coins;
}

// Raises coins step by step and stops as soon as there are enough. Sales that give up little come
// first, while harvests for goods to sell, sales of cheap goods and the tile MinusDenarius come
// later. On NoCoins the sales and harvests made so far remain in the store.
VirtualStoreResponse AIVirtualStore::gainCoins_noBuyOnMerkator(int32_t howMany, const AIResourceList& notForSale,
                                                               bool considerTakingGoodsOnPrefect,
                                                               int32_t maxTransactionIndex,
                                                               bool shouldUseMinusDenarius) {
  // howMany is what has to be added to the present coins, not the total: with 2 coins and howMany
  // 5 the target is 7. It is fixed here because Coins changes with each sale.
  const int32_t target = contents.Coins + howMany;
  const auto isEnough = [&] { return contents.Coins >= target; };
  // Repeats a sale until the target is reached or the sale returns 0, which means that nothing
  // more can be sold that way.
  const auto sellAll = [&](auto sellOne) {
    while (!isEnough() && sellOne() > 0) {
    }
    return isEnough();
  };
  AIPrefectState& prefect = contents.Prefect;
  const auto isTradeOrHarvest = [](const AIStoreTransactionInfo& entry) {
    return entry.type == AIVirtualTransactionType::Mercator || entry.type == AIVirtualTransactionType::Prefect;
  };
  // Whether the line starts with a harvest or a trade decides below if the collected coins are
  // taken before or after the sale of expensive goods.
  const auto first = std::ranges::find_if(contents.Journal, isTradeOrHarvest);
  const bool startsWithPrefect = first != contents.Journal.end() && first->type == AIVirtualTransactionType::Prefect;

  if (hasTile(ForumTileType::ClaudiusPompeius)) {
    // The loop ends because claudiusPompeiusTransaction records a result for the entry even if
    // nothing is sold, so the same entry isn't found twice.
    for (int32_t entry; !isEnough() && (entry = findUnusedClaudiusPrefectIndex(maxTransactionIndex)) != -1;) {
      claudiusPompeiusTransaction(entry);
    }
    const int32_t entry = FindFirstFreePrefectTransaction(maxTransactionIndex);
    const int32_t province = prefect.FindBestProvinceIdToTrigerForResourseToSell(playerState);
    if (!isEnough() && entry != -1 && province != -1) {
      triggerPrefectForGoods(province, entry, notForSale);
      // The harvest may have sold its bonus already for lack of room, and a second sale must not
      // follow. As the loop above left no unused entry, the search yields either this entry or -1.
      if (findUnusedClaudiusPrefectIndex(entry) == entry) claudiusPompeiusTransaction(entry);
    }
  }
  if (startsWithPrefect && !isEnough() && prefect.HasALotOfCoins())
    triggerPrefectForCoinsIfPossible(maxTransactionIndex);
  if (sellAll([&] { return sellAnyGoodOnMercator(true, notForSale, maxTransactionIndex); })) return OK;
  if (!startsWithPrefect && prefect.HasALotOfCoins()) triggerPrefectForCoinsIfPossible(maxTransactionIndex);
  if (isEnough()) return OK;

  // Harvests for goods only if the best province is worth more than the collected coins, and only
  // if some trade can still sell. An undecided trade accepts whatever good sells best, while one
  // that already sells a good needs a province with that good.
  if (considerTakingGoodsOnPrefect &&
      prefect.BankData().CoinsCollected() < prefect.MaxStorageValueToTrigger_OnStart(playerState.playerId)) {
    const Operation sale = getAnySellMercatorTransactionsIndex();
    const int32_t entry = FindFirstFreePrefectTransaction(maxTransactionIndex);
    if (sale && entry != -1 && CalculateHowManyFreeSlots(entry) >= 1) {
      const auto& operation = Mercator(Transaction(sale.Entry).indexOnOtherArrayDependsOnType)[sale.Column];
      const int32_t province =
          operation.type == Trade::Unknown
              ? prefect.FindBestProvinceIdToTrigerForResourseToSell(playerState)
              : prefect.FindBestProvinceIdToTrigerForSpecificResourse(operation.resourceType, playerState);
      if (province != -1) triggerPrefectForGoods(province, entry, notForSale);
    }
  }
  // The second round also lets undecided trades sell cheap goods, including any that the harvest
  // above has just brought.
  if (sellAll([&] { return sellAnyGoodOnMercator(false, notForSale, maxTransactionIndex); })) return OK;
  if (shouldUseMinusDenarius && prefect.BankData().CoinsCollected() < 4 && hasTile(ForumTileType::MinusDenarius) &&
      sellAll([&] { return sellAnyGoodOnMinusDenarius(notForSale); })) {
    return OK;
  }
  // The harvest is given up for coins only if they close the gap. With a target of 7 and 4 coins,
  // 3 collected coins are taken, but with 2 the harvest stays undecided. If no harvest is open,
  // nothing is added and the result is NoCoins.
  if (contents.Coins + prefect.BankData().CoinsCollected() >= target)
    triggerPrefectForCoinsIfPossible(maxTransactionIndex);
  return isEnough() ? OK : NoCoins;
}

// Finds a trade that can still sell, without looking for a good to sell. Later entries replace
// earlier ones, and within a row an undecided trade is preferred to one that already sells.
AIVirtualStore::Operation AIVirtualStore::getAnySellMercatorTransactionsIndex() const {
  Operation found;
  for (int32_t entry = 1; entry < CurrentTransactionsIndex(); ++entry) {
    if (Transaction(entry).type != AIVirtualTransactionType::Mercator) continue;
    const MercatorRow& row = Mercator(Transaction(entry).indexOnOtherArrayDependsOnType);
    if (!canPerformeTransactionType(row, Trade::Sell)) continue;
    const auto unknown = std::ranges::find(row, Trade::Unknown, &AIStoreMercatorSingleTransaction::type);
    if (unknown != row.end()) {
      found = {entry, static_cast<int32_t>(unknown - row.begin())};
      continue;
    }
    for (int32_t column = 0; column < OperationsPerMercator; ++column) {
      if (row[column].type == Trade::Sell && row[column].HasRoom()) found = {entry, column};
    }
  }
  return found;
}

// Sells a single good per call and returns its price, or 0 if no trade up to the given entry finds
// a good. Callers repeat it, because each sale changes which trades and goods are left.
int32_t AIVirtualStore::sellAnyGoodOnMercator(bool onlyExpensiveGoods, const AIResourceList& notForSale,
                                              int32_t maxTransactionIndex) {
  for (int32_t entry = 1; entry < CurrentTransactionsIndex() && entry <= maxTransactionIndex; ++entry) {
    if (Transaction(entry).type != AIVirtualTransactionType::Mercator) continue;
    MercatorRow& row = Mercator(Transaction(entry).indexOnOtherArrayDependsOnType);
    if (!canPerformeTransactionType(row, Trade::Sell)) continue;
    for (auto& operation : row) {
      Slot* const slot = chooseForSale(operation, row, entry, onlyExpensiveGoods, notForSale);
      if (!slot) continue;
      // Salt stands in for another good, so price and trade type follow the good it is sold as. If
      // it can't be converted, this trade is skipped and the next one tried.
      const AIResourceType good = slot->Type == AIResourceType::Salt ? convertSaltGood(operation, row) : slot->Type;
      if (good == AIResourceType::Salt) continue;
      int32_t price = EnumsAI::GetStorageValue(good);
      // The special wine price replaces the normal one, while GaiusMarcellus adds to whichever
      // price applies. A player with both tiles gets the special price plus the increase.
      if (good == AIResourceType::Wine && hasTile(ForumTileType::VitusMarcellus)) {
        price = AIConst::VitusMarcellusSellWinePrice;
      }
      if (hasTile(ForumTileType::GaiusMarcellus)) price += GaiusMarcellusSystem::HowMuchMore;
      operation.type = Trade::Sell;
      operation.resourceType = good;
      ++operation.howMany;
      slot->Type = AIResourceType::Empty;
      modifyCoinsAtindex_noChecks(CurrentTransactionsIndex(), price);
      modifyFreeSlotsAtIndex_noChecks(CurrentTransactionsIndex(), 1);
      return price;
    }
  }
  return 0;
}

// Picks only goods that had arrived by the entry, as a Mercator can't sell what is harvested
// later. A trade that already sells is bound to its good. An undecided one looks only at the most
// expensive good and rejects it if it is cheap in the first round or bought in the same row. In
// both cases salt is the fallback.
AIVirtualStore::Slot* AIVirtualStore::chooseForSale(const AIStoreMercatorSingleTransaction& operation,
                                                    const MercatorRow& row, int32_t entry, bool onlyExpensiveGoods,
                                                    const AIResourceList& notForSale) {
  Slot* slot = nullptr;
  if (operation.type == Trade::Sell && operation.HasRoom()) {
    slot = findSlot(operation.resourceType, entry);
  } else if (operation.type == Trade::Unknown) {
    slot = findMostExpensive(notForSale, entry);
    if (slot && ((onlyExpensiveGoods && EnumsAI::IsCheap(slot->Type)) || trades(row, Trade::Buy, slot->Type))) {
      slot = nullptr;
    }
  } else {
    // Blocked trades, purchases and sales without room end here, before the fallback to salt.
    return nullptr;
  }
  return slot ? slot : findSlot(AIResourceType::Salt, entry);
}

/// The good as which salt is sold: cloth or wine, but not one that the player buys at the same Mercator. Returns Salt
/// if he buys both there.
AIResourceType AIVirtualStore::convertSaltGood(const AIStoreMercatorSingleTransaction& operation,
                                               const MercatorRow& row) const {
  // A trade that already sells keeps its good, so salt simply adds to it. Only an undecided trade
  // gets a choice: cloth first, or wine first with VitusMarcellus. If the row buys cloth and the
  // player lacks that tile, the result is wine.
  if (operation.type == Trade::Sell) return operation.resourceType;
  AIResourceType first = AIResourceType::Cloth;
  AIResourceType second = AIResourceType::Wine;
  if (hasTile(ForumTileType::VitusMarcellus)) std::swap(first, second);
  if (!trades(row, Trade::Buy, first)) return first;
  return trades(row, Trade::Buy, second) ? AIResourceType::Salt : second;
}

// Sells one expensive good below its storage value. The tile works once: after a recorded use this
// returns 0, which also ends the repetition in gainCoins_noBuyOnMerkator.
int32_t AIVirtualStore::sellAnyGoodOnMinusDenarius(const AIResourceList& notForSale) {
  const AIOwnedForumTiles& tiles = playerState.ownedTiles;
  const ForumTransaction used = tiles.GetFirstTranasction(ForumTileType::MinusDenarius, AIForumTransaction::Use);
  // The limit -1 admits only goods that the player had before the searched moves. That is why the
  // sale can be booked at entry 0, ahead of all later moves.
  Slot* const slot = findMostExpensive(notForSale, -1);
  if (used.type != AIForumTransaction::NoType || !slot || EnumsAI::IsCheap(slot->Type)) return 0;
  const AIResourceType good = slot->Type;
  const int32_t price = EnumsAI::GetStorageValue(good) - MinusDenariusSystem::HowMuchLess;
  modifyFreeSlotsAtIndex_noChecks(0, 1);
  modifyCoinsAtindex_noChecks(0, price);
  playerState.UseForumTile(ForumTileType::MinusDenarius, true, 0, -1, static_cast<int32_t>(good));
  slot->Type = AIResourceType::Empty;
  return price;
}

// Looks for a harvest that took goods from a province and has no decision about ClaudiusPompeius
// yet. Undecided harvests and those played for coins are passed over, as they have no bonus good
// to sell.
int32_t AIVirtualStore::findUnusedClaudiusPrefectIndex(int32_t maxTransactionIndex) const {
  for (int32_t entry = 0; entry <= std::min(maxTransactionIndex, CurrentTransactionsIndex()); ++entry) {
    if (Transaction(entry).type != AIVirtualTransactionType::Prefect) continue;
    const int32_t row = Transaction(entry).indexOnOtherArrayDependsOnType;
    const int32_t province = TriggeredProvince(row);
    if (province != -1 && province != AIConst::PrefectPlayedForCoinsIndex && ClaudiusPompeiusTransaction(row) == -1) {
      return entry;
    }
  }
  return -1;
}

/// Uses the forum tile ClaudiusPompeius to sell the bonus good of a harvest, if it is still in the store. Returns the
/// coins.
int32_t AIVirtualStore::claudiusPompeiusTransaction(int32_t transactionIndex) {
  // The entry must be a harvest with a real province, as findUnusedClaudiusPrefectIndex returns
  // it. Neither -1 nor PrefectPlayedForCoinsIndex is a province to look up.
  const int32_t province = TriggeredProvince(Transaction(transactionIndex).indexOnOtherArrayDependsOnType);
  const AIResourceType good = contents.Prefect.GetBonusResourceFromProvince(province);
  // The arrival entry must match too, so that an equal good from another move isn't sold in place
  // of this bonus.
  const auto slot = std::ranges::find_if(
      slots(), [&](const Slot& slot) { return slot.Type == good && slot.WhenGet == transactionIndex; });
  if (slot == slots().end()) {
    // Recording that nothing was sold is needed as well. Otherwise the harvest would stay unused
    // and be found again.
    recordClaudiusSale(transactionIndex, AIResourceType::Empty);
    return 0;
  }
  const int32_t price = EnumsAI::GetStorageValue(good);
  modifyCoinsAtindex_noChecks(transactionIndex, price);
  // The good leaves during the harvest itself, so it never took a slot. Hence the lowest value
  // rises along with the sum: -3 and -3 become -2 and -2. Raising only the sum would keep a
  // shortage in the journal that didn't occur.
  contents.Journal[transactionIndex].freeSlotBilans += 1;
  contents.Journal[transactionIndex].freeSlotMinBilans += 1;
  slot->Type = AIResourceType::Empty;
  recordClaudiusSale(transactionIndex, good);
  return price;
}

// Empty means that the tile sells nothing for this harvest. The result is stored under the row of
// the Prefect, not under the journal entry, and at() throws if that row lies beyond the fixed size
// of ClaudiusSales.
void AIVirtualStore::recordClaudiusSale(int32_t transactionIndex, AIResourceType good) {
  contents.ClaudiusSales.at(Transaction(transactionIndex).indexOnOtherArrayDependsOnType) =
      good == AIResourceType::Empty ? AIConst::NotUseClaudius : EnumsLogic::ToIndex(EnumsAI::GetGood(good));
}

}  // namespace game::ai
