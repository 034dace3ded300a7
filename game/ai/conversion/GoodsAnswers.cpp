#include <algorithm>
#include <set>

#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/ai/records/EnumsAI.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/PlayersSystem.h"

// How AIVertexToLogicMoveConverter answers the rules when they ask about goods and trades.

namespace game::ai {

using Trade = AIVirtualMercatorTransactionType;

ActionStatus AIVertexToLogicMoveConverter::AddTriggerProductionInAProvince() {
  AIVirtualStore& store = player.virtualStore;
  int32_t province = store.PrefectsCount() > 0 ? store.TriggeredProvince(0) : -1;
  if (province == -1 || province == AIConst::PrefectPlayedForCoinsIndex) {
    province = playerBefore.virtualStore.PrefectState().FindBestProvinceIdToTrigerForResourseToSell(playerBefore);
  }
  const auto active = turn.Model.GetSystem<ProvincesSystem>().GetAllActiveProvinces();
  if (active.empty()) return ActionStatus::AIUnknowMove;
  const Entity chosen =
      province == -1
          ? active.front()
          : turn.Model.GetSystem<CustomIDSystem>().GetEntityForCustomID(board.provinces.at(province).externalID);
  return turn.Answer(TriggerProductionInAProvinceA{chosen});
}

/// Takes salt if it is offered, because it pays for any good. Otherwise takes a good that the plan spends later.
ActionStatus AIVertexToLogicMoveConverter::gainChosenGood() {
  const auto offered = turn.Offered<SelectGoodFromListToGainE>();
  const auto offers = [&](GoodType good) {
    return std::ranges::find(offered, good, &SelectGoodFromListToGainE::GoodType) != offered.end();
  };
  if (const auto* const fromMarket = details<AIFishmarketAddWineClothMoveDetailedInfo>()) {
    return turn.Answer(SelectGoodFromListToGainA{EnumsAI::GetGood(fromMarket->ResourceType)});
  }
  if (offers(GoodType::SALT)) return turn.Answer(SelectGoodFromListToGainA{GoodType::SALT});
  if (offered.empty()) return turn.Skip();
  const auto& spent = player.virtualStore.ConvertedTo();
  for (size_t i = convertedIterator; i < spent.size(); ++i) {
    const GoodType good = EnumsAI::GetGood(spent[i]);
    if (!offers(good)) continue;
    convertedIterator = i + 1;
    return turn.Answer(SelectGoodFromListToGainA{good});
  }
  return turn.Answer(SelectGoodFromListToGainA{offered.back().GoodType});
}

ActionStatus AIVertexToLogicMoveConverter::sellOrKeep() {
  const int32_t sold = player.virtualStore.ClaudiusPompeiusTransaction(0);
  const bool keeps = sold == AIConst::NotUseClaudius || sold < 0;
  return turn.Answer(SellOrKeepGoodA{keeps ? SellOrKeepGoodActionType::KEEP : SellOrKeepGoodActionType::SELL});
}

bool AIVertexToLogicMoveConverter::canTakeCastleGood() const {
  return playerBefore.virtualStore.CalculateHowManyFreeSlots(0) >= 1 &&
         turn.Model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().CanSelectRomanCastleActionBeDoneNow(
             turn.PlayerId);
}

ActionStatus AIVertexToLogicMoveConverter::takeCastleGood() {
  const auto castles =
      turn.Model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().GetLegalRomanCastlesToGetGoodFrom(turn.PlayerId);
  for (const AIResourceType spent : player.virtualStore.ConvertedTo()) {
    for (const Entity castle : castles) {
      const auto good = turn.Model.GetComponentData<RomanCastleComponent>(castle).GoodTypeToGet.GoodType;
      if (EnumsAI::GetAIGoodType(good) == spent) return turn.Answer(SelectRomanCastleToGetGoodFromA{castle});
    }
  }
  return turn.Answer(SelectRomanCastleToGetGoodFromA{castles.front()});
}

/// The planned trades of the present Mercator. The Mercator of the fish market comes before the Mercator card.
/// Purchases by forum tiles aren't among them.
AIVirtualStore::MercatorRow& AIVertexToLogicMoveConverter::trades() {
  const bool marketTraded = std::ranges::any_of(move.FishmarketDetailedInfos, [](const AIFishmarketMoveInfo& step) {
    return step.action == AIFishOperationType::SmallTrade;
  });
  int32_t before = marketTraded && hasBegunCard ? 1 : 0;
  AIVirtualStore& store = player.virtualStore;
  int32_t last = 0;
  for (int32_t row = 0; row < store.MercatorsCount() && before >= 0; ++row) {
    if (!store.Mercator(row)[0].isMercatorSource) continue;
    last = row;
    --before;
  }
  return store.Mercator(last);
}

ActionStatus AIVertexToLogicMoveConverter::AddTrade() {
  const Entity expected = turn.Expected();
  if (turn.Model.HasComponent<ForumTileSource>(expected) &&
      turn.Model.GetComponentData<ForumTileSource>(expected).ForumTileType == ForumTileType::MinusDenarius) {
    return ManageDenariusTransaction();
  }
  if (player.virtualStore.MercatorsCount() == 0) return turn.Skip();
  if (!decidedSextus) {
    decidedSextus = true;
    if (isTileUsedNow(ForumTileType::Sextus)) {
      usedSextus = DecideIfShouldUseSextus() && PlayForumTile(ForumTileType::Sextus) == ActionStatus::OK;
      if (usedSextus) return ActionStatus::OK;
      ConcatenateTrades();
    }
  }

  // Sales come first, because they bring coins and room for the purchases.
  auto& row = trades();
  constexpr auto Order = [](const AIStoreMercatorSingleTransaction& operation) {
    return operation.type == Trade::Sell ? 0 : operation.type == Trade::Buy ? 1 : 2;
  };
  std::ranges::stable_sort(row.begin() + static_cast<ptrdiff_t>(tradeIterator), row.end(), {}, Order);
  if (tradeIterator >= row.size()) return turn.Skip();
  auto& operation = row[tradeIterator];
  if (operation.type == Trade::Unknown && !addedTradeOnce) decideTrade(operation);
  if (operation.type != Trade::Sell && operation.type != Trade::Buy) return turn.Skip();
  if (operation.howMany == 0) return turn.Skip();
  if (operation.resourceType == AIResourceType::Any) operation.resourceType = goodToBuy(operation);
  return turn.Answer(TradeA{operation.type == Trade::Buy ? TradeActionType::Buy : TradeActionType::Sell,
                            EnumsAI::GetGood(operation.resourceType)});
}

AIResourceType AIVertexToLogicMoveConverter::goodToBuy(const AIStoreMercatorSingleTransaction& operation) {
  if (operation.resourceType != AIResourceType::Any) return operation.resourceType;
  const auto& row = trades();
  for (int32_t good = 0; good < static_cast<int32_t>(AIResourceType::Salt); ++good) {
    const auto type = static_cast<AIResourceType>(good);
    if (std::ranges::find(row, type, &AIStoreMercatorSingleTransaction::resourceType) == row.end()) return type;
  }
  return AIResourceType::Brick;
}

/// Whether the player himself has this number of coins. Forum tiles can't be paid with his partner's coins.
bool AIVertexToLogicMoveConverter::canPay(int32_t coins) const {
  const Entity owner = turn.Model.GetSystem<PlayersSystem>().GetPlayerEntityWithID(turn.PlayerId);
  return turn.Model.GetComponentData<Coins>(owner).Value >= coins;
}

/// Decides a trade that the plan left open: sells the good that the player has most of, if the plan doesn't need it. If
/// there is nothing to sell, buys a brick.
void AIVertexToLogicMoveConverter::decideTrade(AIStoreMercatorSingleTransaction& operation) {
  const AIVirtualStore& store = player.virtualStore;
  const TradeActionType allowed = turn.Model.GetComponentData<TradeE>(turn.Expected()).AvailableAction;
  std::array<int32_t, AIResourceTypesCount> counts{};
  for (int32_t slot = 0; slot < store.StoreSize(); ++slot) {
    if (store.WasThereBefore(slot)) ++counts[static_cast<size_t>(store.GoodAt(slot))];
  }
  // Salt is sold as any other good.
  for (int32_t good = 0; good < static_cast<int32_t>(AIResourceType::Salt); ++good) {
    counts[good] += counts[static_cast<size_t>(AIResourceType::Salt)];
  }
  // Of goods with equal counts, the dearest is chosen.
  int32_t best = 0;
  for (int32_t good = 0; good < static_cast<int32_t>(AIResourceType::Salt); ++good) {
    if (counts[good] >= counts[best]) best = good;
  }
  const auto good = static_cast<AIResourceType>(best);
  const auto isTraded = [&](const AIStoreMercatorSingleTransaction& other) {
    return (other.type == Trade::Sell || other.type == Trade::Buy) && other.resourceType == good;
  };
  const auto decide = [&](Trade type, AIResourceType traded, int32_t howMany) {
    addedTradeOnce = true;
    operation.type = type;
    operation.resourceType = traded;
    operation.howMany = operation.maxOne ? 1 : howMany;
  };
  if (counts[best] > 0 && Includes(allowed, TradeActionType::Sell)) {
    if (std::ranges::none_of(trades(), isTraded)) decide(Trade::Sell, good, counts[best]);
  } else if (tradeIterator == 0 && Includes(allowed, TradeActionType::Buy) && store.CalculateHowManyFreeSlots(1) > 0 &&
             store.CalculateHowManyFreeCoins(1) >= EnumsAI::GetStorageValue(AIResourceType::Brick)) {
    decide(Trade::Buy, AIResourceType::Brick, 1);
  }
}

/// Takes the next planned trade and returns its quantity. Returns 0 if none is left, as in a turn that was begun by a
/// person with more trades than the plan has.
int32_t AIVertexToLogicMoveConverter::takeTrade() {
  const bool isPlanned = player.virtualStore.MercatorsCount() > 0 && tradeIterator < trades().size();
  return isPlanned ? trades()[tradeIterator++].howMany : 0;
}

ActionStatus AIVertexToLogicMoveConverter::AddSell() {
  return turn.Answer(SellA{takeTrade()});
}

ActionStatus AIVertexToLogicMoveConverter::AddBuy() {
  return turn.Answer(BuyA{takeTrade()});
}

ActionStatus AIVertexToLogicMoveConverter::AlternativeStartMakeMove() {
  std::vector<BuyStartingGoodsA> goods;
  for (const auto& operation : trades()) {
    if (operation.type != Trade::Buy || operation.howMany == 0) continue;
    goods.push_back({{EnumsAI::GetGood(operation.resourceType), operation.howMany}});
  }
  return turn.AnswerWithList(goods);
}

ActionStatus AIVertexToLogicMoveConverter::ManageDenariusTransaction() {
  const ForumTransaction used =
      player.ownedTiles.GetFirstTranasction(ForumTileType::MinusDenarius, AIForumTransaction::Use);
  if (used.additionalObject < 0) return turn.Skip();
  const GoodType good = EnumsAI::GetGood(static_cast<AIResourceType>(used.additionalObject));
  const ActionStatus status = turn.Answer(TradeA{TradeActionType::Sell, good});
  return status == ActionStatus::OK ? turn.Answer(SellA{1}) : status;
}

/// Whether to play the forum tile Sextus: only if the plan trades in more kinds of goods than a Mercator allows without
/// the tile.
bool AIVertexToLogicMoveConverter::DecideIfShouldUseSextus() {
  std::set<AIResourceType> goods;
  const auto& row = trades();
  for (const auto& operation : row) {
    if (operation.howMany >= 1) goods.insert(operation.resourceType);
  }
  return goods.size() > (isFishMarketMove() && !row[0].shouldBeOneType ? 1u : 2u);
}

/// Joins all trades in one good to a single trade, as the rules demand without the tile Sextus.
void AIVertexToLogicMoveConverter::ConcatenateTrades() {
  auto& row = trades();
  AIVirtualStore::MercatorRow merged;
  merged.fill({.isMercatorSource = true});
  size_t used = 0;
  for (const auto& operation : row) {
    if (operation.howMany == 0) continue;
    const auto same =
        std::find_if(merged.begin(), merged.begin() + static_cast<ptrdiff_t>(used), [&](const auto& other) {
          return other.type == operation.type && other.resourceType == operation.resourceType;
        });
    if (same == merged.begin() + static_cast<ptrdiff_t>(used)) {
      merged[used] = operation;
      merged[used++].maxOne = false;
    } else {
      same->howMany += operation.howMany;
    }
  }
  row = merged;
}

}  // namespace game::ai
