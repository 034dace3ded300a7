#include "game/rules/goods/TradeSystem.h"

#include <algorithm>

#include "game/rules/board/GoodsSystem.h"
#include "game/rules/forum/BuyGoodFromForumTileSystem.h"
#include "game/rules/forum/FaustusMarcellusSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/GaiusMarcellusSystem.h"
#include "game/rules/forum/MinusDenariusSystem.h"
#include "game/rules/forum/VitusMarcellusSystem.h"
#include "game/rules/goods/BuySystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/SellSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TradeSystem::CreateTradeExpected(int32_t playerId, int32_t maxGoodsCount, PersonalityType sourcePersonalityType,
                                        TradeActionType tradeActionType, bool skippable) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      TradeE{tradeActionType, maxGoodsCount});
  if (sourcePersonalityType != PersonalityType::NoType) world.Put(expected, PersonalitySource{sourcePersonalityType});
  return expected;
}

int32_t TradeSystem::GetPrice(Entity expected, TradeActionType direction, const GoodTypeWithQuantity& good) const {
  auto& world = GetWorld();
  if (world.Has<BuyE>(expected)) return world.GetSystem<BuySystem>().GetPrice(expected, good.Quantity);
  if (world.Has<SellE>(expected)) return world.GetSystem<SellSystem>().GetProceeds(expected, good.Quantity);
  if (world.Has<BuyGoodFromForumTileE>(expected)) {
    return world.GetSystem<BuyGoodFromForumTileSystem>().GetPrice(expected, good);
  }

  // The player's forum tiles change the price only in the purchase or sale that follows this trade. Their effects are
  // therefore computed here as well.
  const int32_t player = world.Get<PlayerID>(expected).Value;
  const auto& sources = world.GetSystem<SourcesSystem>();
  const bool tilesAct = sources.HasMercatorSourceOrFishMarketSource(expected);
  const auto acts = [&](ForumTileType tile) {
    return tilesAct && world.GetSystem<ForumTilesSystem>().HasPlayerTile(player, tile);
  };
  int32_t each = world.GetSystem<GoodsSystem>().GetValueForGood(player, good.GoodType);
  if (direction == TradeActionType::Buy) {
    const bool isOneFree =
        good.GoodType == FaustusMarcellusSystem::GoodTypeThatReactsWith && acts(ForumTileType::FaustusMarcellus);
    return each * std::max(good.Quantity - (isOneFree ? 1 : 0), 0);
  }
  if (acts(ForumTileType::GaiusMarcellus)) each += GaiusMarcellusSystem::HowMuchMore;
  if (good.GoodType == GoodType::WINE && acts(ForumTileType::VitusMarcellus)) {
    each += VitusMarcellusSystem::HowMuchMoreForAWine;
  }
  if (sources.GetForumTileSource(expected) == ForumTileType::MinusDenarius) each -= MinusDenariusSystem::HowMuchLess;
  return std::max(each, 0) * good.Quantity;
}

std::vector<Entity> TradeSystem::GetTradesDone(int32_t playerId) const {
  return GetWorld()
      .GetSystem<TimelineSystem>()
      .GetAllDoneEntitiesOfTypeTillAnotherAction<TradeE, SelectCardFromHandE, StartTurnAsAPartnerE, ConfirmEndTurnE>(
          playerId);
}

std::vector<GoodType> TradeSystem::GetGoodsForWhichTradeActionWasAlreadyMade(int32_t playerId) const {
  std::vector<GoodType> goods;
  for (const Entity trade : GetTradesDone(playerId)) {
    if (GetWorld().Has<TradeA>(trade)) goods.push_back(GetWorld().Get<TradeA>(trade).GoodType);
  }
  return goods;
}

int32_t TradeSystem::CountTradesDone(Entity expected) const {
  auto& world = GetWorld();
  const auto& sources = world.GetSystem<SourcesSystem>();
  const auto source = sources.GetForumTileSource(expected);
  const auto trades = GetTradesDone(world.Get<PlayerID>(expected).Value);
  return static_cast<int32_t>(
      std::ranges::count(trades, source, [&](Entity trade) { return sources.GetForumTileSource(trade); }));
}

bool TradeSystem::WasTradeActionForGivenGoodAlreadyMade(GoodType goodType, int32_t playerId) const {
  const auto goods = GetGoodsForWhichTradeActionWasAlreadyMade(playerId);
  return std::ranges::find(goods, goodType) != goods.end();
}

ActionStatus TradeSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto [direction, good] = world.Get<TradeA>(action);
  const int32_t player = world.Get<PlayerID>(action).Value;
  if (!Includes(world.Get<TradeE>(action).AvailableAction, direction)) return ActionStatus::TradeActionsDoesNotMatch;
  if (!world.GetSystem<GoodsSystem>().IsInPlay(good)) return ActionStatus::GoodTypeDoesNotMatch;
  if (isLimitedToOneTradePerGood(action) && WasTradeActionForGivenGoodAlreadyMade(good, player)) {
    return ActionStatus::TradeActionForThisTypeOfGoodAlreadyMade;
  }
  if (direction == TradeActionType::Sell) return canSell(player, good);
  if (direction == TradeActionType::Buy) return canBuy(player, good);
  return ActionStatus::UnkownError;
}

bool TradeSystem::isLimitedToOneTradePerGood(Entity action) const {
  auto& world = GetWorld();
  const auto& sources = world.GetSystem<SourcesSystem>();
  return sources.GetForumTileSource(action) != ForumTileType::Sextus &&
         EnumsLogic::IsMercatorPersonality(sources.GetPersonalitySource(action));
}

ActionStatus TradeSystem::canSell(int32_t playerId, GoodType good) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  return storehouses.GetGoodCount(storehouse, good) > 0 || storehouses.GetGoodCount(storehouse, GoodType::SALT) > 0
             ? ActionStatus::OK
             : ActionStatus::PlayerDoesNotHaveEnoughSpecifiedGood;
}

ActionStatus TradeSystem::canBuy(int32_t playerId, GoodType good) const {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  if (storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(playerId)) < 1) {
    return ActionStatus::NoSpaceLeftInStorehouse;
  }
  const bool isFree = good == GoodType::BRICK &&
                      world.GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::FaustusMarcellus);
  const int32_t price = isFree ? 0 : world.GetSystem<GoodsSystem>().GetValueForGood(playerId, good);
  return world.GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(playerId, price)
             ? ActionStatus::OK
             : ActionStatus::PlayerHasNotEnoughCoins;
}

void TradeSystem::apply(Entity action) {
  auto& world = GetWorld();
  const auto [direction, good] = world.Get<TradeA>(action);
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t maxCount = world.Get<TradeE>(action).MaxGoodsCount;
  const Entity next =
      direction == TradeActionType::Buy
          ? world.GetSystem<BuySystem>().CreateBuyExpected(player, good, maxCount, PersonalityType::NoType)
          : world.GetSystem<SellSystem>().CreateSellExpected(player, good, maxCount, PersonalityType::NoType);
  auto& sources = world.GetSystem<SourcesSystem>();
  sources.CopyPersonalitySourceIfNeeded(action, next);
  sources.CopyFishMarketSourceIfNeeded(action, next);
  world.GetSystem<MinusDenariusSystem>().AddModificationIfNeeded(action, next);
  world.GetSystem<TimelineSystem>().After(action).Add(next);
}

}  // namespace game
