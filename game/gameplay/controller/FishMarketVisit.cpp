#include "game/gameplay/controller/FishMarketVisit.h"

#include <algorithm>

#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

FishMarketVisit::FishMarketVisit(const ReadableGame& model, int32_t playerId)
    : model(model), player(playerId), market(model.GetSystem<FishMarketSystem>()) {}

const FishMarketPath* FishMarketVisit::Path() const {
  return market.FishMarketPath();
}

bool FishMarketVisit::MayMove() const {
  return model.Expects<MoveTokenOnFishMarketE>(player);
}

bool FishMarketVisit::MustChooseCounter() const {
  return model.Expects<SelectFishMarketActionE>(player);
}

bool FishMarketVisit::HasMovedThisTurn() const {
  return model.GetSystem<MoveTokenOnFishMarketSystem>().AnyFishMarketActionWasDoneThisTurn(player);
}

int32_t FishMarketVisit::CoinsForWayTo(int32_t spot) const {
  return MustChooseCounter()
             ? 0
             : market.GetCoinsCostOfMoveFromSourceIndexToTarget(market.GetIndexOfPlayerToken(player), spot);
}

bool FishMarketVisit::IsAnythingLeft() const {
  const auto* path = Path();
  for (int32_t spot = 0; path && spot < path->PathLength(); ++spot) {
    for (int32_t counter = 0; counter < path->CountersPerSpot; ++counter) {
      if (Judge(spot, counter) == FishMarketMessageType::CounterChoosen) return true;
    }
  }
  return false;
}

FishMarketMessageType FishMarketVisit::Judge(int32_t spot, int32_t counter) const {
  using enum FishMarketMessageType;
  const auto refusal = MustChooseCounter() ? judgeChoice(spot, counter) : judgeMove(spot);
  if (refusal != CounterChoosen) return refusal;
  return canPay(spot, counter) ? CounterChoosen : CantAfford;
}

FishMarketMessageType FishMarketVisit::judgeChoice(int32_t spot, int32_t counter) const {
  const auto offered = model.GetBetterList<SelectFishMarketActionE>(model.GetExpected(player));
  const bool isOffered =
      market.GetIndexOfPlayerToken(player) == spot &&
      std::ranges::find(offered, counter, &SelectFishMarketActionE::PossibleActionIndex) != offered.end();
  return isOffered ? FishMarketMessageType::CounterChoosen : FishMarketMessageType::NoMoreActions;
}

FishMarketMessageType FishMarketVisit::judgeMove(int32_t spot) const {
  using enum FishMarketMessageType;
  switch (model.GetSystem<MoveTokenOnFishMarketSystem>().IsMoveTokenActionLegal(player, spot)) {
    case ActionStatus::OK:
      return market.CanPlayerPayCoinsCostOfMovingToPath(player, spot) ? CounterChoosen : CantAfford;
    case ActionStatus::CantDoAnyMoreMovesOnFishMarket:
      return NoMoreActions;
    case ActionStatus::SelectedSkippedSpotOnFishMarket:
      return AlreadySkipped;
    case ActionStatus::FishMarketSpotAlreadyUsed:
      return AlreadyUsed;
    default:
      return Invalid;
  }
}

bool FishMarketVisit::HasRoomForGoodOf(int32_t spot, int32_t counter) const {
  const auto* path = Path();
  if (!path) return true;
  const auto choices = path->GetBonusGoodsToSelectFromForPathIndex(spot, counter);
  const GoodType good = choices.empty() ? path->GetBonusGoodForPathIndex(spot, counter) : choices.front();
  if (good == GoodType::NONE) return true;
  GoodsArray change{};
  const auto price = path->GetCostOfAction(spot, counter);
  change[EnumsLogic::ToIndex(price.GoodType)] -= price.Quantity;
  change[EnumsLogic::ToIndex(good)] += 1;
  return model.GetSystem<StorehouseSystem>().CanStorehouseContainsAdditionalGoods(
      model.GetStorehouseEntityWithPlayerID(player), change);
}

/// One salt stands in for one good, so that the fish and the good beside it are reckoned together.
bool FishMarketVisit::canPay(int32_t spot, int32_t counter) const {
  const auto* path = Path();
  if (!path) return false;
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(player);
  const auto fish = path->GetCostOfAction(spot, counter);
  const auto others = path->GetSelectGoodCostForPathIndex(spot, counter);
  if (path->GetFishmarketActionTypeForPathIndex(spot, counter) == FishMarketActionType::Senator &&
      !canPayForAnyCard(fish.Quantity)) {
    return false;
  }
  if (others.empty()) return storehouses.CanFullfillCost(storehouse, std::vector{fish});
  return std::ranges::any_of(others, [&](GoodType good) {
    return storehouses.CanFullfillCost(storehouse, std::vector{fish, GoodTypeWithQuantity{good, 1}});
  });
}

/// Whoever has paid the fish must buy a card.
bool FishMarketVisit::canPayForAnyCard(int32_t fishForCounter) const {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(player);
  const auto* tiles = model.ForumTilesSystem();
  // One more fish pays for the place of the card.
  const bool isPlaceFree = tiles && tiles->HasPlayerTile(player, ForumTileType::EmeritusScipio) &&
                           storehouses.GetGoodCount(storehouse, GoodType::FISH) > fishForCounter;
  return CanPayForAnyCard(model, player, isPlaceFree);
}

}  // namespace game
