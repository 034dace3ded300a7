#include "game/gameplay/controller/FishMarketVisit.h"

#include <algorithm>

#include "game/gameplay/controller/CardPayment.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/TimelineSystem.h"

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

bool FishMarketVisit::CanBeLeftForCard() const {
  const auto& timeline = model.GetSystem<TimelineSystem>();
  return model.CanCurrentExpectedBeSkipped(player) &&
         !timeline.GetExpectedEntitiesOfType<SelectCardFromHandE>(player).empty();
}

int32_t FishMarketVisit::CoinsForWayTo(int32_t spot) const {
  return MustChooseCounter()
             ? 0
             : market.GetCoinsCostOfMoveFromSourceIndexToTarget(market.GetIndexOfPlayerToken(player), spot);
}

bool FishMarketVisit::IsWithinReach(int32_t spot) const {
  return !MustChooseCounter() && judgeMove(spot) == FishMarketMessageType::CounterChoosen;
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
  return refusal == CounterChoosen ? judgePrice(spot, counter) : refusal;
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
      return CounterChoosen;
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

/// Returns CounterChoosen if the player can pay for a counter, otherwise the reason why he can't. Fish and the other
/// good are checked together, because the same salt can't replace both.
FishMarketMessageType FishMarketVisit::judgePrice(int32_t spot, int32_t counter) const {
  using enum FishMarketMessageType;
  const auto* path = Path();
  if (!path) return Invalid;
  const auto fish = path->GetCostOfAction(spot, counter);
  if (!canPay({fish})) return LacksFish;
  if (!MustChooseCounter() && !market.CanPlayerPayCoinsCostOfMovingToPath(player, spot)) return LacksCoins;
  const auto type = path->GetFishmarketActionTypeForPathIndex(spot, counter);
  if (type == FishMarketActionType::Senator && !canPayForAnyCard(fish.Quantity)) return LacksCard;
  const auto recruit = type == FishMarketActionType::Recruit ? judgeRecruit() : CounterChoosen;
  if (recruit != CounterChoosen) return recruit;
  const auto others = path->GetSelectGoodCostForPathIndex(spot, counter);
  const bool hasOther = others.empty() || std::ranges::any_of(others, [&](GoodType good) {
                          return canPay({fish, {good, 1}});
                        });
  return hasOther ? CounterChoosen : LacksGoods;
}

/// Returns CounterChoosen if a bought colonist could be placed, otherwise the reason why not. The rules don't let the
/// player change his mind after paying.
FishMarketMessageType FishMarketVisit::judgeRecruit() const {
  using enum FishMarketMessageType;
  if (HowManyColonistsPlayerHasLeft(model, player) == 0) return LacksColonist;
  const bool hasPlace = std::ranges::any_of(market.GetPlacesForRecruits(player), [&](Entity place) {
    return model.GetSystem<BuyColonistSystem>().GetColonistsFor(player, place) != ColonistType::NoType;
  });
  return hasPlace ? CounterChoosen : LacksPlace;
}

bool FishMarketVisit::canPay(const std::vector<GoodTypeWithQuantity>& price) const {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  return storehouses.CanFullfillCost(storehouses.GetStorehouseEntityWithPlayerID(player), price);
}

/// Whether the player can pay for a card after he has paid the fish for a counter that sells cards. The rules don't let
/// him leave that counter without a card.
bool FishMarketVisit::canPayForAnyCard(int32_t fishForCounter) const {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(player);
  const auto* tiles = model.ForumTilesSystem();
  // With the tile Emeritus Scipio, one more fish pays the surcharge of the card's slot.
  const bool isPlaceFree = tiles && tiles->HasPlayerTile(player, ForumTileType::EmeritusScipio) &&
                           storehouses.GetGoodCount(storehouse, GoodType::FISH) > fishForCounter;
  return CanPayForAnyCard(model, player, isPlaceFree);
}

}  // namespace game
