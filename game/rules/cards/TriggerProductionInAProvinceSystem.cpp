/*
 * Lets a province produce and queues what follows from it for the whole table. apply makes the
 * province inactive, collects the gains of the other players and of the acting player, and puts
 * them between a switch to parallel turns and a switch back to series when others may be involved.
 * The acting player's share is described by a Harvest, from which ownActions builds his actions,
 * depending on his forum tiles. The Get methods compute gains without creating actions or changing
 * the world.
 */
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"

#include <algorithm>
#include <ranges>

#include "game/foundation/Enums.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/MoveBonusFoodToNextProvinceSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/ChangePraefectusMagnusOwnerSystem.h"
#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/forum/ClaudiusPompeiusSystem.h"
#include "game/rules/forum/DonatusPompeiusSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/LinusPompeiusSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

constexpr GoodTypeWithQuantity BonusFood = {GoodType::FOOD, 1};
constexpr GoodTypeWithQuantity FishOfTitle = {GoodType::FISH, 1};
// With the fish market, a free-choice province gives these two fish in place of the choice of a
// good.
constexpr GoodTypeWithQuantity FishOfFreeChoiceProvince = {GoodType::FISH, 2};

}  // namespace

Entity TriggerProductionInAProvinceSystem::CreateTriggerProductionExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TriggerProductionInAProvinceE{});
}

bool TriggerProductionInAProvinceSystem::hasFishMarket() const {
  return EnumsLogic::IsAnyFishMarketEnabled(
      GetWorld().GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket);
}

bool TriggerProductionInAProvinceSystem::hasTitle(int32_t playerId) const {
  return GetWorld().GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag() == playerId;
}

// Collects goods per player over the cities of a province and leaves out `exceptedId`. For cities
// A and B, B is handled first: if players 1 and 2 have houses in B, and players 0 and 1 in A, then
// with 0 left out, player 1 gets an entry with the goods of B and A, and player 2 an entry with
// the good of B. The order of the entries later becomes the order of the gain actions.
void TriggerProductionInAProvinceSystem::addProductionOfCities(std::vector<PlayersGain>& gains, Entity province,
                                                               int32_t exceptedId) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  const auto citiesOfProvince = GetWorld().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province);
  for (const Entity city : std::views::reverse(citiesOfProvince)) {
    for (const int32_t player : cities.GetPlayersWithHouses(city)) {
      if (player == exceptedId) continue;
      auto gain = std::ranges::find(gains, player, &PlayersGain::PlayerId);
      // Inserting may move the vector's contents, so the iterator is taken anew from the insert.
      if (gain == gains.end()) gain = gains.insert(gains.end(), {player, {}});
      EnumsLogic::Add(gain->Goods, {cities.GetProductionGood(city)});
    }
  }
}

std::vector<TriggerProductionInAProvinceSystem::PlayersGain>
TriggerProductionInAProvinceSystem::GetProductionBonusForOtherPlayers(int32_t exceptedId,
                                                                      Entity selectedProvince) const {
  std::vector<PlayersGain> gains;
  addProductionOfCities(gains, selectedProvince, exceptedId);
  return gains;
}

std::vector<GoodTypeWithQuantity> TriggerProductionInAProvinceSystem::GetProductionBonusForCurrentPlayer(
    int32_t playerId, Entity selectedProvince) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  std::vector<GoodTypeWithQuantity> goods;
  const auto ownCities = cities.GetPlayerCitiesWithHousesInAProvince(playerId, selectedProvince);
  for (const Entity city : std::views::reverse(ownCities)) goods.push_back(cities.GetProductionGood(city));
  return goods;
}

// Callers recognise a missing title by the quantity of zero. With the title, the bonus is a fish
// if the fish market is in play, and otherwise the province's good once more, which may be ANY.
GoodTypeWithQuantity TriggerProductionInAProvinceSystem::GetGoodFromPreafectusMagnusIfNeeded(
    int32_t playerID, const GoodTypeWithQuantity& goodTypeWithQuantity) const {
  if (!hasTitle(playerID)) return {GoodType::NONE, 0};
  return hasFishMarket() ? FishOfTitle : goodTypeWithQuantity;
}

GoodTypeWithQuantity TriggerProductionInAProvinceSystem::GetBonusFromProvince(int32_t playerID, Entity selecedProvince,
                                                                              bool includePrefectusMagnus) const {
  auto& world = GetWorld();
  GoodTypeWithQuantity good = world.GetSystem<ProvincesSystem>().GetProductionGood(selecedProvince);
  if (includePrefectusMagnus) world.GetSystem<PraefectusMagnusSystem>().AddBonusIfNeeded(playerID, good);
  return good;
}

std::vector<TriggerProductionInAProvinceSystem::PlayersGain> TriggerProductionInAProvinceSystem::GetBonuses(
    int32_t playerID, Entity selecedProvince, bool includeProvinceBonus) const {
  std::vector<PlayersGain> gains;
  if (includeProvinceBonus) gains.push_back({playerID, {GetBonusFromProvince(playerID, selecedProvince, true)}});
  // InvalidId matches no player, so nobody is left out. If the province bonus was added above, the
  // acting player already has the first entry, and the goods of his cities join it.
  addProductionOfCities(gains, selecedProvince, LogicConsts::InvalidId);
  return gains;
}

std::vector<GoodType> TriggerProductionInAProvinceSystem::GetGoodsProducedInCitiesInProvince(Entity province) const {
  std::vector<GoodType> goods;
  for (const Entity city : GetWorld().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province)) {
    const GoodType good = GetWorld().GetSystem<CitiesSystem>().GetProductionGood(city).GoodType;
    // A good that several cities produce is listed once, at the place of the first of them.
    if (std::ranges::find(goods, good) == goods.end()) goods.push_back(good);
  }
  return goods;
}

std::vector<GoodType> TriggerProductionInAProvinceSystem::GetListOfAnyGoods() {
  return {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH};
}

ActionStatus TriggerProductionInAProvinceSystem::judge(Entity action) {
  const Entity province = GetWorld().Get<TriggerProductionInAProvinceA>(action).SelectedProvince;
  // Since apply makes the province inactive, it can't be chosen again until something sets it
  // active.
  return GetWorld().GetSystem<ProvincesSystem>().IsProvinceActive(province) ? ActionStatus::OK
                                                                            : ActionStatus::ProvinceIsNotActive;
}

void TriggerProductionInAProvinceSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const Entity province = world.Get<TriggerProductionInAProvinceA>(action).SelectedProvince;
  world.Set(province, ProvinceStatus{false});

  auto& gains = world.GetSystem<GainGoodSystem>();
  const auto othersGains = GetProductionBonusForOtherPlayers(player, province);
  // If no other player gains anything, this is true. Otherwise, a single player who has to decide
  // something about his goods makes it false.
  const bool othersAreAutomatic = std::ranges::all_of(othersGains, [&](const PlayersGain& gain) {
    return gains.IsGainGoodActionAutomatic(gain.PlayerId, StorehouseSystem::GetCostArray(gain.Goods));
  });
  // In an online game, the other players' gains can be undone only if none of them has to decide
  // anything and the acting player is a human. Outside online games, they can be undone in any
  // case.
  const bool canUndoOthers =
      !isOnlineGame ||
      (othersAreAutomatic && world.GetSystem<PlayersSystem>().GetPlayerType(player) == PlayerType::Human);
  Harvest harvest = harvestOf(player, province);
  // This has to be set before ownActions is called, because gainOfEverything uses it to decide
  // whether the player's own gain can be undone.
  harvest.OthersAreAutomatic = othersAreAutomatic;
  const auto own = ownActions(harvest);
  // One own action with CantUndoTag is enough to make the switch back to series turns impossible
  // to undo as well.
  const bool canUndoOwn =
      std::ranges::none_of(own, [&](Entity ownAction) { return world.Has<CantUndoTag>(ownAction); });
  const bool paysCoins = paysForFrankincense(province);
  // Frankincense may pay players who have no house in the province, so it calls for parallel turns
  // even if nobody else gains goods.
  const bool isParallel = paysCoins || !othersGains.empty();

  auto next = world.GetSystem<TimelineSystem>().After(action);
  auto& turns = world.GetSystem<SwitchParallelTurnsSystem>();
  // The order of the following actions matters. The gains of the others, the player's own actions
  // and the coins lie between the two switches, which are added under the same condition, so that
  // the turns return to series. Moving the bonus food and passing on the title come after that, in
  // the acting player's own sequence.
  if (isParallel) next.Add(turns.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Parallel, canUndoOthers));
  for (const auto& [otherPlayer, goods] : othersGains) {
    next.Add(gains.CreateGainGoodExpected(otherPlayer, goods, PersonalityType::Prefect, canUndoOthers));
  }
  for (const Entity ownAction : own) next.Add(ownAction);
  if (paysCoins) {
    for (const Entity gain : coinsForFrancincense()) next.Add(gain);
  }
  if (isParallel) next.Add(turns.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Series, canUndoOwn));
  if (harvest.HasBonusFood) {
    next.Add(world.GetSystem<MoveBonusFoodToNextProvinceSystem>().CreateNewMoveBonusFoodToNextProvinceExpected(player));
  }
  if (hasTitle(player)) {
    next.Add(world.GetSystem<ChangePraefectusMagnusOwnerSystem>().CreateNewChangePraefectusMagnusOwnerExpected(player));
  }
}

void TriggerProductionInAProvinceSystem::revert(Entity action) {
  // judge let through an active province, so true is the status it had before apply.
  GetWorld().Set(GetWorld().Get<TriggerProductionInAProvinceA>(action).SelectedProvince, ProvinceStatus{true});
}

TriggerProductionInAProvinceSystem::Harvest TriggerProductionInAProvinceSystem::harvestOf(int32_t playerId,
                                                                                          Entity province) const {
  auto& world = GetWorld();
  const GoodTypeWithQuantity bonus = world.GetSystem<ProvincesSystem>().GetProductionGood(province);
  // OthersAreAutomatic isn't known here; apply fills it in.
  return {playerId, province, bonus, GetGoodFromPreafectusMagnusIfNeeded(playerId, bonus),
          world.Has<BonusFoodActiveProvinceTag>(province)};
}

bool TriggerProductionInAProvinceSystem::choosesProducedGood(const Harvest& harvest) const {
  // A province with the good ANY already offers a free choice, so the tile Linus Pompeius doesn't
  // replace it.
  return harvest.Bonus.GoodType != GoodType::ANY &&
         GetWorld().GetSystem<ForumTilesSystem>().HasPlayerTile(harvest.PlayerId, ForumTileType::LinusPompeius);
}

// Collects what the player gains apart from the province's own good: the goods of his cities, the
// bonus of the title and the bonus food. The province's good is left out because the callers treat
// it differently: it can be chosen, sold or simply gained.
std::vector<GoodTypeWithQuantity> TriggerProductionInAProvinceSystem::goodsBesideBonus(const Harvest& harvest) const {
  auto goods = GetProductionBonusForCurrentPlayer(harvest.PlayerId, harvest.Province);
  if (choosesProducedGood(harvest)) {
    if (harvest.HasBonusFood) EnumsLogic::Add(goods, {BonusFood});
    // With the fish market, the title of Praefectus Magnus gives a fish. Otherwise it gives a second choice of a good
    // (see choiceOfProducedGood).
    if (harvest.TitleBonus.Quantity > 0 && hasFishMarket()) goods.push_back(harvest.TitleBonus);
    return goods;
  }
  // A title bonus of ANY is no good that can be put in a storehouse, so it is left out of this
  // list.
  if (harvest.TitleBonus.GoodType != GoodType::ANY && harvest.TitleBonus.Quantity > 0) {
    EnumsLogic::Add(goods, {harvest.TitleBonus});
  }
  if (harvest.HasBonusFood) EnumsLogic::Add(goods, {BonusFood});
  return goods;
}

bool TriggerProductionInAProvinceSystem::paysForFrankincense(Entity province) const {
  const auto& world = GetWorld();
  return world.Has<TradingPostProvinceTag>(province) &&
         world.Get<TradingPostProvinceTag>(province).TradingPostType == TradingPostType::Francincense;
}

// Computes the acting player's gain without creating actions. It follows the same cases as
// ownActions, so a change to one of them usually needs a matching change here.
TriggerProductionInAProvinceSystem::OwnGain TriggerProductionInAProvinceSystem::GetOwnGain(int32_t playerId,
                                                                                           Entity province) const {
  auto& world = GetWorld();
  const Harvest harvest = harvestOf(playerId, province);
  OwnGain gain{goodsBesideBonus(harvest)};
  if (harvest.Bonus.GoodType == GoodType::ANY && hasFishMarket()) {
    EnumsLogic::Add(gain.Goods, {FishOfFreeChoiceProvince});
  } else if (harvest.Bonus.GoodType == GoodType::ANY || choosesProducedGood(harvest)) {
    // ANY stands for a good that is still to be chosen. The quantity is 2 for the holder of the
    // title without the fish market. With the fish market it is 1, since goodsBesideBonus has
    // already added the fish of the title.
    EnumsLogic::Add(gain.Goods, {{GoodType::ANY, hasTitle(playerId) && !hasFishMarket() ? 2 : 1}});
  } else {
    EnumsLogic::Add(gain.Goods, {harvest.Bonus});
  }

  // Two conditions have to hold: the province has a frankincense trading post, and the player has
  // a colonist in a post of that type.
  if (paysForFrankincense(province) && world.GetSystem<TradingPostSystem>().HasPlayerColonistInTradingPostOfType(
                                           playerId, TradingPostType::Francincense)) {
    gain.Coins += TradingPostSystem::CoinsForFrancincense;
  }
  const bool paysProvince = world.GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::DonatusPompeius);
  // The tile Donatus Pompeius adds no coins for a province whose good is chosen freely.
  if (paysProvince && !world.Has<FreeChoiceGoodProvince>(province)) {
    gain.Coins += world.GetSystem<DonatusPompeiusSystem>().GetBonusCoins(province);
  }
  return gain;
}

// The order of the checks decides between the tiles: a player who has both Linus Pompeius and
// Claudius Pompeius gets the choice of Linus. In a province with the good ANY, neither tile
// applies, and the player gets the plain gain.
std::vector<Entity> TriggerProductionInAProvinceSystem::ownActions(const Harvest& harvest) {
  if (choosesProducedGood(harvest)) return choiceOfProducedGood(harvest);
  auto goods = goodsBesideBonus(harvest);
  const auto& tiles = GetWorld().GetSystem<ForumTilesSystem>();
  if (harvest.Bonus.GoodType != GoodType::ANY &&
      tiles.HasPlayerTile(harvest.PlayerId, ForumTileType::ClaudiusPompeius)) {
    return saleOfBonus(harvest, goods);
  }
  return gainOfEverything(harvest, std::move(goods));
}

/// The actions of a player with the forum tile Linus Pompeius. In place of the province's good, he chooses one of the
/// goods that its cities produce; with the title of Praefectus Magnus, he chooses twice.
std::vector<Entity> TriggerProductionInAProvinceSystem::choiceOfProducedGood(const Harvest& harvest) {
  auto& world = GetWorld();
  const auto goods = goodsBesideBonus(harvest);
  const bool choosesTwice = hasTitle(harvest.PlayerId) && !hasFishMarket();
  // The gain is created before the choices because they take it as an argument, but it is put
  // behind them in the list, so that the player chooses first. It stays null if there are no goods
  // beside the province's own.
  Entity gain;
  if (!goods.empty()) {
    gain = world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(harvest.PlayerId, goods, PersonalityType::Prefect,
                                                                    true);
  }

  std::vector<GoodTypeWithQuantity> offered;
  for (const GoodType good : GetGoodsProducedInCitiesInProvince(harvest.Province)) offered.push_back({good, 1});
  // The province's own good is offered even if none of its cities produces it. With cities for
  // brick and wine and a province good of food, the offer is one brick, one wine and the food in
  // the province's quantity. If a city does produce it, the entry with quantity 1 stands and no
  // second one is added.
  if (std::ranges::find(offered, harvest.Bonus.GoodType, &GoodTypeWithQuantity::GoodType) == offered.end()) {
    offered.push_back(harvest.Bonus);
  }
  std::vector<Entity> actions = {
      world.GetSystem<LinusPompeiusSystem>().CreateNewActionEntity(harvest.PlayerId, offered, gain)};
  if (choosesTwice) {
    // The second choice has the same offer and the same gain as the first, so the player may take
    // the same good twice.
    actions.push_back(world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
        harvest.PlayerId, offered, gain, PersonalityType::NoType));
  }
  actions.push_back(gain);
  return actions;
}

// With the tile Claudius Pompeius, the province's good is kept out of the gain and handed to the
// tile's action separately. That action comes before the gain, which is null if there are no other
// goods.
std::vector<Entity> TriggerProductionInAProvinceSystem::saleOfBonus(const Harvest& harvest,
                                                                    const std::vector<GoodTypeWithQuantity>& goods) {
  auto& world = GetWorld();
  Entity gain;
  if (!goods.empty()) {
    gain = world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(harvest.PlayerId, goods, PersonalityType::Prefect,
                                                                    true);
  }
  return {world.GetSystem<ClaudiusPompeiusSystem>().CreateNewActionEntity(harvest.PlayerId, gain, harvest.Bonus), gain};
}

// Takes `goods` by value because it adds the province's good, or the fish that replace a free
// choice, to its own copy.
std::vector<Entity> TriggerProductionInAProvinceSystem::gainOfEverything(const Harvest& harvest,
                                                                         std::vector<GoodTypeWithQuantity> goods) {
  auto& world = GetWorld();
  auto& gains = world.GetSystem<GainGoodSystem>();
  const bool isFreeChoice = harvest.Bonus.GoodType == GoodType::ANY;
  if (!isFreeChoice) {
    EnumsLogic::Add(goods, {harvest.Bonus});
  } else if (hasFishMarket()) {
    EnumsLogic::Add(goods, {FishOfFreeChoiceProvince});
  }
  const bool isAutomatic = gains.IsGainGoodActionAutomatic(harvest.PlayerId, StorehouseSystem::GetCostArray(goods));
  // The gain can't be undone in just one case: the game is online, another player has to decide
  // about his goods, and this player's own gain is automatic. If he has a decision of his own to
  // make, it stays undoable.
  const bool canUndo = harvest.OthersAreAutomatic || !isOnlineGame || !isAutomatic;
  const Entity gain = gains.CreateGainGoodExpected(harvest.PlayerId, goods, PersonalityType::Prefect, canUndo);
  // A fixed good or the fish are already part of the gain, so no choice is needed.
  if (!isFreeChoice || hasFishMarket()) return {gain};

  const Entity choice = world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
      harvest.PlayerId, GetListOfAnyGoods(), gain, PersonalityType::Prefect);
  // The choice carries the province it belongs to, since its list of goods doesn't tell where they
  // come from. It is placed before the gain that it was created with.
  world.Put(choice, ProvinceSource{harvest.Province});
  return {choice, gain};
}

std::vector<Entity> TriggerProductionInAProvinceSystem::coinsForFrancincense() {
  auto& world = GetWorld();
  const auto& posts = world.GetSystem<TradingPostSystem>();
  std::vector<Entity> actions;
  // Goes through all player ids from 0, including the acting player, because the coins depend on a
  // colonist in a frankincense post and not on who triggered the production.
  for (int32_t player = 0; player < world.GetSystem<PlayersSystem>().GetPlayersCount(); ++player) {
    if (!posts.HasPlayerColonistInTradingPostOfType(player, TradingPostType::Francincense)) continue;
    actions.push_back(
        world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, TradingPostSystem::CoinsForFrancincense));
    // The tag sets these coins apart from other gains of coins, which are created by the same
    // call.
    world.Add<CoinsFromTradingPostTag>(actions.back());
  }
  return actions;
}

}  // namespace game
