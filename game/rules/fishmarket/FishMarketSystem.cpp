/*
 * Keeps the tokens and coins of the ring in a buffer on a single entity and combines them with the
 * printed ring that the rule variant selects. SetupFishMarket has to create the spots before a
 * token is placed or coins are left. A move then shifts the token, leaves coins on the passed
 * spots and asks for the choice of a counter, and the chosen counter is turned into expected
 * actions. These actions are only created here; carrying them out is up to the systems that create
 * them.
 */
#include "game/rules/fishmarket/FishMarketSystem.h"

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/cards/BuyCardFromBankSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/fishmarket/SelectFishMarketActionSystem.h"
#include "game/rules/forum/ForumTileTable.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/goods/SelectGoodFromListToPaySystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

// The early return keeps rows whose counter is Invalid out of the result, which the comparison in
// the loop would otherwise accept.
std::vector<ForumTileType> tilesAt(FishMarketActionType counter, ForumTilePlayability playability) {
  std::vector<ForumTileType> tiles;
  if (counter == FishMarketActionType::Invalid) return tiles;
  for (const ForumTileRow& row : ForumTiles) {
    if (row.Counter == counter && row.Playability == playability) tiles.push_back(row.Type);
  }
  return tiles;
}

}  // namespace

void FishMarketSystem::OnCreate() {
  // Picks up spots that the world already holds, so that SetupFishMarket doesn't create a second
  // ring.
  spotsEntity = GetWorld().First(engine::With<FishMarketSpot>());
}

// Null is the normal answer for a game without a fish market, so callers test it before use. In
// the body, the name in front of :: means the class and not this method, because that lookup
// ignores functions.
const FishMarketPath* FishMarketSystem::FishMarketPath() const {
  switch (GetWorld().GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket) {
    case RuleVariantFishMarket::EnabledCaostal:
      return &FishMarketPath::Coastal;
    case RuleVariantFishMarket::EnabledMountainside:
      return &FishMarketPath::Mountainside;
    default:
      return nullptr;
  }
}

void FishMarketSystem::SetupFishMarket() {
  if (!FishMarketPath()) {
    DebugLogger_core::LogError("This game has no fish market.");
    return;
  }
  // The loop below adds just the spots that are still lacking, so a repeated call leaves tokens
  // and coins as they are.
  if (!spotsEntity) spotsEntity = GetWorld().Create<FishMarketSpot>();
  while (spots().Length() < GetPathLength()) spots().Add({});
}

void FishMarketSystem::InitActionsAtBegginingOfTheGame() {
  auto& world = GetWorld();
  auto& current = world.GetSystem<CurrentActionSystem>();
  const int32_t player = current.GetCurrentPlayerId();
  const auto teamSetup =
      world.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<TriggerSetupColonistInTeamPlayE>(-1);
  // The hint is left out as long as the setup of colonists in team play is still expected.
  if (teamSetup.empty()) current.AppendHintIfNeeded(player);
  current.AppendFirstAction(world.GetSystem<MoveTokenOnFishMarketSystem>().CreateNewMoveTokenOnMarketEntity(player));
}

// With a length of 0, IsPathIndexLegal rejects every index, so methods that check the index first
// need no test of their own for a missing market.
int32_t FishMarketSystem::GetPathLength() const {
  const auto* path = FishMarketPath();
  return path ? path->PathLength() : 0;
}

// Returns a copy, so changes to it don't reach the ring. Before the setup it is empty, and
// GetIndexOfPlayerToken then finds no token and returns -1.
std::vector<FishMarketSpot> FishMarketSystem::GetFishMarketSpots() const {
  if (!spotsEntity) return {};
  return {spots().begin(), spots().end()};
}

int32_t FishMarketSystem::GetIndexOfPlayerToken(int32_t playerId) const {
  const auto all = GetFishMarketSpots();
  const auto found = std::ranges::find_if(all, [&](const auto& spot) { return spot.IsPlayerPresent(playerId); });
  return found == all.end() ? -1 : static_cast<int32_t>(found - all.begin());
}

// Taking the token off its old spot first keeps each player on at most one spot. If source and
// target are equal, the token is still there afterwards, since it is placed last. The target must
// be legal: setToken doesn't check it.
void FishMarketSystem::MovePlayerToken(int32_t playerId, int32_t targetIndex) {
  if (const int32_t source = GetIndexOfPlayerToken(playerId); source >= 0) RemovePlayerToken(playerId, source);
  PlacePlayerToken(playerId, targetIndex);
}

int32_t FishMarketSystem::GetCoinsBonusOfTargetIndex(int32_t targetIndex) const {
  return IsPathIndexLegal(targetIndex) ? spots()[targetIndex].Coins : 0;
}

std::vector<int32_t> FishMarketSystem::SpotsBetween(int32_t sourceIndex, int32_t targetIndex) const {
  // The loop ends only when it meets the target, so an illegal target would keep it running, and a
  // length of 0 would divide by zero. A source of -1, a token not yet on the market, also ends
  // here with no spots.
  if (!IsPathIndexLegal(sourceIndex) || !IsPathIndexLegal(targetIndex)) return {};
  std::vector<int32_t> passed;
  const auto next = [&](int32_t index) { return (index + 1) % GetPathLength(); };
  // On a ring of ten, the way from 8 to 1 gives 9 and 0. From 3 to 3 it starts at 4 and gives the
  // nine other spots. Neither source nor target is ever included.
  for (int32_t index = next(sourceIndex); index != targetIndex; index = next(index)) passed.push_back(index);
  return passed;
}

// The price is one coin less than the number of steps: 8 to 1 on a ring of ten is three steps and
// costs 2. The next spot is free, and so is the first placement, whose source is -1.
int32_t FishMarketSystem::GetCoinsCostOfMoveFromSourceIndexToTarget(int32_t sourceIndex, int32_t targetIndex) const {
  return static_cast<int32_t>(SpotsBetween(sourceIndex, targetIndex).size());
}

bool FishMarketSystem::CanPlayerPayCoinsCostOfMovingToPath(int32_t playerId, int32_t pathIndex) const {
  return GetWorld().GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(
      playerId, GetCoinsCostOfMoveFromSourceIndexToTarget(GetIndexOfPlayerToken(playerId), pathIndex));
}

// Uses the same list of spots as the price, so the coins left on the ring equal the coins that the
// move costs.
void FishMarketSystem::LeaveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex) {
  for (const int32_t spot : SpotsBetween(sourceIndex, targetIndex)) AddCoinsToIndex(spot, 1);
}

// Takes back what LeaveCoinsOnPath left, provided that it gets the same source and target.
void FishMarketSystem::RemoveCoinsOnPath(int32_t sourceIndex, int32_t targetIndex) {
  for (const int32_t spot : SpotsBetween(sourceIndex, targetIndex)) AddCoinsToIndex(spot, -1);
}

// A negative number takes coins away. Taking 3 from a spot with 1 logs an error and leaves 0, so
// adding the 3 again wouldn't restore the old state.
void FishMarketSystem::AddCoinsToIndex(int32_t targetIndex, int32_t coins) {
  if (!IsPathIndexLegal(targetIndex)) return;
  int32_t& onSpot = spots()[targetIndex].Coins;
  if (onSpot + coins < 0) {
    DebugLogger_core::LogError("The fish market cannot have fewer than 0 coins!");
  }
  onSpot = std::max(onSpot + coins, 0);
}

GoodTypeWithQuantity FishMarketSystem::GetGoodsCostOfAction(int32_t pathIndex, int32_t actionIndex) const {
  const auto* path = FishMarketPath();
  return path ? path->GetCostOfAction(pathIndex, actionIndex) : GoodTypeWithQuantity{};
}

// Looks at the fish alone. The FOOD or TOOL that a Recruit counter also asks for isn't part of
// this test.
bool FishMarketSystem::CanPlayerPayFishCostOfFishMarketAction(int32_t playerId, int32_t pathIndex,
                                                              int32_t actionIndex) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  return storehouses.CanFullfillCost(storehouses.GetStorehouseEntityWithPlayerID(playerId),
                                     std::vector{GetGoodsCostOfAction(pathIndex, actionIndex)});
}

std::vector<Entity> FishMarketSystem::CreateSelectActionEntities(int32_t playerId) {
  const auto* path = FishMarketPath();
  if (!path) return {};
  auto& choices = GetWorld().GetSystem<SelectFishMarketActionSystem>();
  const int32_t counters = path->CountersPerSpot;
  if (counters == 1) return {choices.CreateSelectFishMarketExpected(playerId, counters, {}, false)};
  // The second choice offers only the counter that wasn't taken with the first choice. The player can skip the second
  // choice.
  const Entity second = choices.CreateSelectFishMarketExpected(playerId, counters, {}, true);
  return {choices.CreateSelectFishMarketExpected(playerId, counters, second, false), second};
}

std::vector<Entity> FishMarketSystem::CreateActionEntities(int32_t playerId, int32_t pathIndex, int32_t actionIndex) {
  auto actions = actionsOfCounter(playerId, pathIndex, actionIndex);
  // Null entities have to go before the loop, which adds a component to each entry.
  std::erase(actions, Entity{});
  for (const Entity action : actions) GetWorld().Add<FishMarketSourceTag>(action);
  return actions;
}

std::vector<Entity> FishMarketSystem::GetPlacesForRecruits(int32_t playerId) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  const auto starts = cities.GetStartingCities();
  // Starting cities take precedence: the cities with the player's houses count only if there are
  // none.
  return starts.empty() ? cities.GetAllCitiesWithHouseOfPlayer(playerId) : starts;
}

// Lists the actions of a counter in the order in which they are meant to follow each other. The
// price in fish isn't among them.
std::vector<Entity> FishMarketSystem::actionsOfCounter(int32_t playerId, int32_t pathIndex, int32_t actionIndex) {
  const auto* path = FishMarketPath();
  if (!path) return {};
  auto& world = GetWorld();
  // Serves both counters that bring coins: on the coastal ring, TakeCoins gives 8 on spot 0 and 3
  // on spot 4, and Mercator gives 2 on spot 7.
  const auto coins = [&] {
    return world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(
        playerId, path->GetBonusCoinsForPathIndex(pathIndex, actionIndex));
  };
  constexpr auto NoSource = PersonalityType::NoType;

  switch (path->GetFishmarketActionTypeForPathIndex(pathIndex, actionIndex)) {
    case FishMarketActionType::Senator:
      return {world.GetSystem<BuyCardFromBankSystem>().CreateBuyCardFromBankExpected(
          playerId, 1, CardCostType::FULL_COST, {}, false)};
    case FishMarketActionType::TakeGood:
      return {world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(
          playerId, GoodTypeWithQuantity{path->GetBonusGoodForPathIndex(pathIndex, actionIndex), 1}, NoSource)};
    case FishMarketActionType::Mercator:
      // The coins come before the trade, so that the player can already spend them there.
      return {coins(),
              world.GetSystem<TradeSystem>().CreateTradeExpected(playerId, -1, NoSource, TradeActionType::All, true)};
    case FishMarketActionType::SelectGood:
      return {world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
          playerId, path->GetBonusGoodsToSelectFromForPathIndex(pathIndex, actionIndex), {}, NoSource)};
    case FishMarketActionType::Recruit:
      // The good to pay comes before the purchase of the colonist, and it is the player's choice
      // from the list.
      return {world.GetSystem<SelectGoodFromListToPaySystem>().CreateNewSelectGoodFromListEntity(
                  playerId, path->GetSelectGoodCostForPathIndex(pathIndex, actionIndex)),
              world.GetSystem<BuyColonistSystem>().CreateBuyColonistExpected(playerId, GetPlacesForRecruits(playerId),
                                                                             NoSource, false)};
    case FishMarketActionType::TakeCoins:
      return {coins()};
    case FishMarketActionType::Architect: {
      auto& houses = world.GetSystem<BuildHousesSystem>();
      // The forum tile raises the number passed to the colonist move from 1 to 2; the number of
      // houses stays 1.
      const bool movesFurther =
          world.GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::AppiusArcadius);
      return {world.GetSystem<TriggerMoveColonistsSystem>().CreateTriggerMoveColonistsExpected(
                  playerId, movesFurther ? 2 : 1, PersonalityType::Architect, true),
              houses.CreateBuildHousesExpected(
                  playerId, houses.GetLegalCitiesToBuildBasedOnColonistsPlacement(playerId), 1, NoSource)};
    }
    // Without a default label, a compiler with switch warnings can point out a new counter type
    // that has no case here.
    case FishMarketActionType::Invalid:
      break;
  }
  return {};
}

// Searches the Architect and Mercator counters only. If a citizen tile for another counter is
// added to the table, that counter has to be added here too.
std::vector<ForumTileType> FishMarketSystem::GetAllCitizienForumTileTypesThatReactWithFishMarket() {
  auto types = GetCitizenForumTilesThatReactWithFishMarketActionType(FishMarketActionType::Architect);
  std::ranges::copy(GetCitizenForumTilesThatReactWithFishMarketActionType(FishMarketActionType::Mercator),
                    std::back_inserter(types));
  return types;
}

// A row must match in both counter and playability, so a tile for citizens doesn't turn up here.
std::vector<ForumTileType> FishMarketSystem::GetPatricianForumTilesThatReactWithFishMarketActionType(
    FishMarketActionType type) {
  return tilesAt(type, ForumTilePlayability::Patrician);
}

std::vector<ForumTileType> FishMarketSystem::GetCitizenForumTilesThatReactWithFishMarketActionType(
    FishMarketActionType type) {
  return tilesAt(type, ForumTilePlayability::Citizen);
}

}  // namespace game
