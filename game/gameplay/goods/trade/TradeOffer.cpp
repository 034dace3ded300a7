#include "game/gameplay/goods/trade/TradeOffer.h"

#include <algorithm>
#include <limits>

#include "game/gameplay/controller/StorehousePreview.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

TradeOffer::TradeOffer(const ReadableGame& game)
    : model(game), player(game.GetCurrentPlayerId()), expected(game.GetExpected(player)) {}

TradeActionType TradeOffer::Directions() const {
  using enum TradeActionType;
  if (!expected) return NoType;
  if (model.HasComponent<TradeE>(expected)) return model.GetComponentData<TradeE>(expected).AvailableAction;
  if (model.HasComponent<SellE>(expected)) return Sell;
  return model.HasComponent<BuyE>(expected) || model.HasComponent<BuyGoodFromForumTileE>(expected) ? Buy : NoType;
}

/// Whether a good can be traded in the current decision. If the decision is about one certain good, or a forum tile
/// only offers some goods, no other goods can be traded.
bool TradeOffer::isOffered(GoodType good) const {
  if (good == GoodType::NONE) return false;
  if (model.HasComponent<BuyE>(expected)) return model.GetComponentData<BuyE>(expected).GoodType == good;
  if (model.HasComponent<SellE>(expected)) return model.GetComponentData<SellE>(expected).GoodType == good;
  return !model.HasComponent<BuyGoodFromForumTileE>(expected) ||
         Includes(model.GetComponentData<BuyGoodFromForumTileE>(expected).GoodType, good);
}

bool TradeOffer::isSextus() const {
  return model.GetSystem<SourcesSystem>().GetForumTileSource(expected) == ForumTileType::Sextus;
}

int32_t TradeOffer::limit() const {
  constexpr int32_t None = std::numeric_limits<int32_t>::max();
  const auto orNone = [](int32_t most) { return most == -1 ? None : most; };
  if (model.HasComponent<BuyE>(expected)) return orNone(model.GetComponentData<BuyE>(expected).MaxGoodsToBuy);
  if (model.HasComponent<SellE>(expected)) return orNone(model.GetComponentData<SellE>(expected).MaxGoodsToSell);
  if (model.HasComponent<BuyGoodFromForumTileE>(expected)) {
    return model.GetComponentData<BuyGoodFromForumTileE>(expected).MaxQuantity;
  }
  if (isSextus()) return TradesLeft();
  if (model.GetSystem<SourcesSystem>().GetForumTileSource(expected) == ForumTileType::MinusDenarius) return 1;
  return orNone(model.GetComponentData<TradeE>(expected).MaxGoodsCount);
}

int32_t TradeOffer::Price(TradeActionType direction, const GoodTypeWithQuantity& good) const {
  if (!isOpen(direction) || !isOffered(good.GoodType)) return 0;
  const auto& trades = model.GetSystem<TradeSystem>();
  // With Sextus, each good is a separate trade.
  if (isSextus()) return good.Quantity * trades.GetPrice(expected, direction, {good.GoodType, 1});
  return trades.GetPrice(expected, direction, good);
}

int32_t TradeOffer::Most(TradeActionType direction, GoodType good) const {
  if (!isOpen(direction) || !isOffered(good)) return 0;
  if (direction == TradeActionType::Sell) return std::min(Held(good) + Held(GoodType::SALT), limit());
  const int32_t places = std::min(FreePlaces(), limit());
  const int32_t coins = Coins();
  int32_t most = 0;
  while (most < places && Price(direction, {good, most + 1}) <= coins) ++most;
  return most;
}

GoodsArray TradeOffer::Goods() const {
  return GoodsOfPlayer(model, player);
}

int32_t TradeOffer::Held(GoodType good) const {
  return model.GetSystem<StorehouseSystem>().GetGoodCount(model.GetStorehouseEntityWithPlayerID(player), good);
}

int32_t TradeOffer::FreePlaces() const {
  return model.GetSystem<StorehouseSystem>().GetStorageSpaceLeft(model.GetStorehouseEntityWithPlayerID(player));
}

int32_t TradeOffer::Coins() const {
  const auto coinsOf = [this](int32_t owner) {
    const Entity entity = model.GetPlayerEntityWithID(owner);
    return entity ? model.GetComponentData<game::Coins>(entity).Value : 0;
  };
  if (model.HasComponent<BuyGoodFromForumTileE>(expected)) {
    return model.GetSystem<PayCoinsSystem>().GetFreeCoins(player);
  }
  return coinsOf(player) + coinsOf(model.GetSystem<PlayersSystem>().GetPartnersId(player));
}

int32_t TradeOffer::TradesLeft() const {
  if (!expected) return 0;
  const auto& sources = model.GetSystem<SourcesSystem>();
  const auto source = sources.GetForumTileSource(expected);
  const auto trades = model.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<TradeE>(player);
  return static_cast<int32_t>(
      std::ranges::count(trades, source, [&](Entity trade) { return sources.GetForumTileSource(trade); }));
}

int32_t TradeOffer::TradesDone() const {
  return expected ? model.GetSystem<TradeSystem>().CountTradesDone(expected) : 0;
}

}  // namespace game
