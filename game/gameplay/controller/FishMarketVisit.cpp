#include "game/gameplay/controller/FishMarketVisit.h"

#include <algorithm>

#include "game/gameplay/controller/CardPayment.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

/// Forum tiles by which the player can get goods during the visit, to pay with them.
constexpr ForumTileType TilesThatBringGoods[] = {ForumTileType::Tiberius, ForumTileType::Spurius,
                                                 ForumTileType::Augustus};

}  // namespace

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

bool FishMarketVisit::HasMeans() const {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(player);
  const auto* tiles = model.ForumTilesSystem();
  return storehouses.GetGoodCount(storehouse, GoodType::FISH) > 0 ||
         storehouses.GetGoodCount(storehouse, GoodType::SALT) > 0 ||
         (tiles && std::ranges::any_of(TilesThatBringGoods,
                                       [&](ForumTileType type) { return tiles->HasPlayerTile(player, type); }));
}

int32_t FishMarketVisit::CoinsForWayTo(int32_t spot) const {
  return MustChooseCounter()
             ? 0
             : market.GetCoinsCostOfMoveFromSourceIndexToTarget(market.GetIndexOfPlayerToken(player), spot);
}

int32_t FishMarketVisit::FirstSpotOfTurn() const {
  const auto moves =
      model.GetSystem<TimelineSystem>().GetAllDoneActionsOfTypeTillActionOfAnotherPlayer<MoveTokenOnFishMarketA>(
          player);
  if (moves.empty()) return market.GetIndexOfPlayerToken(player);
  const auto [target, source] = moves.back();
  return source == -1 ? target : source;
}

FishMarketMessageType FishMarketVisit::Judge(int32_t spot, int32_t counter) const {
  using enum FishMarketMessageType;
  const auto refusal = MustChooseCounter() ? judgeChoice(spot, counter) : judgeMove(spot);
  return refusal == CounterChoosen && !canAfford(spot, counter) ? CantAfford : refusal;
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

/// Whether the player has all that a counter needs. Fish and the other good are checked together, because the same salt
/// can't replace both. Counters that sell a card or a colonist are checked for that, too, because the rules don't let
/// the player leave them without it.
bool FishMarketVisit::canAfford(int32_t spot, int32_t counter) const {
  const auto* path = Path();
  if (!path || (!MustChooseCounter() && !market.CanPlayerPayCoinsCostOfMovingToPath(player, spot))) return false;
  const auto fish = path->GetCostOfAction(spot, counter);
  const auto others = path->GetSelectGoodCostForPathIndex(spot, counter);
  const bool canPayGoods = others.empty() ? canPay({fish}) : std::ranges::any_of(others, [&](GoodType good) {
    return canPay({fish, {good, 1}});
  });
  if (!canPayGoods) return false;
  const auto type = path->GetFishmarketActionTypeForPathIndex(spot, counter);
  if (type == FishMarketActionType::Senator) return canPayForAnyCard(fish.Quantity);
  return type != FishMarketActionType::Recruit || canPlaceRecruit();
}

bool FishMarketVisit::canPlaceRecruit() const {
  return HowManyColonistsPlayerHasLeft(model, player) > 0 &&
         std::ranges::any_of(market.GetPlacesForRecruits(player), [&](Entity place) {
           return model.GetSystem<BuyColonistSystem>().GetColonistsFor(player, place) != ColonistType::NoType;
         });
}

bool FishMarketVisit::canPay(const std::vector<GoodTypeWithQuantity>& price) const {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  return storehouses.CanFullfillCost(storehouses.GetStorehouseEntityWithPlayerID(player), price);
}

/// Whether the player can pay for a card after he has paid the fish for a counter that sells cards.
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
