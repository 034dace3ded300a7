#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"

#include <algorithm>
#include <ranges>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/MoveBonusFoodToNextProvinceSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/ChangePraefectusMagnusOwnerSystem.h"
#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/forum/ClaudiusPompeiusSystem.h"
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

void TriggerProductionInAProvinceSystem::addProductionOfCities(std::vector<PlayersGain>& gains, Entity province,
                                                               int32_t exceptedId) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  const auto citiesOfProvince = GetWorld().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province);
  for (const Entity city : std::views::reverse(citiesOfProvince)) {
    for (const int32_t player : cities.GetPlayersWithHouses(city)) {
      if (player == exceptedId) continue;
      auto gain = std::ranges::find(gains, player, &PlayersGain::PlayerId);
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
  addProductionOfCities(gains, selecedProvince, LogicConsts::InvalidId);
  return gains;
}

std::vector<GoodType> TriggerProductionInAProvinceSystem::GetGoodsProducedInCitiesInProvince(Entity province) const {
  std::vector<GoodType> goods;
  for (const Entity city : GetWorld().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province)) {
    const GoodType good = GetWorld().GetSystem<CitiesSystem>().GetProductionGood(city).GoodType;
    if (std::ranges::find(goods, good) == goods.end()) goods.push_back(good);
  }
  return goods;
}

std::vector<GoodType> TriggerProductionInAProvinceSystem::GetListOfAnyGoods() {
  return {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH};
}

ActionStatus TriggerProductionInAProvinceSystem::judge(Entity action) {
  const Entity province = GetWorld().Get<TriggerProductionInAProvinceA>(action).SelectedProvince;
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
  const bool othersAreAutomatic = std::ranges::all_of(othersGains, [&](const PlayersGain& gain) {
    return gains.IsGainGoodActionAutomatic(gain.PlayerId, StorehouseSystem::GetCostArray(gain.Goods));
  });
  const bool canUndoOthers =
      !isOnlineGame ||
      (othersAreAutomatic && world.GetSystem<PlayersSystem>().GetPlayerType(player) == PlayerType::Human);
  const GoodTypeWithQuantity bonus = world.GetSystem<ProvincesSystem>().GetProductionGood(province);
  const bool hasBonusFood = world.Has<BonusFoodActiveProvinceTag>(province);
  const auto own = ownActions(
      {player, province, bonus, GetGoodFromPreafectusMagnusIfNeeded(player, bonus), hasBonusFood, othersAreAutomatic});
  const bool canUndoOwn =
      std::ranges::none_of(own, [&](Entity ownAction) { return world.Has<CantUndoTag>(ownAction); });
  const bool paysCoins = world.Has<TradingPostProvinceTag>(province) &&
                         world.Get<TradingPostProvinceTag>(province).TradingPostType == TradingPostType::Francincense;
  const bool isParallel = paysCoins || !othersGains.empty();

  auto next = world.GetSystem<TimelineSystem>().After(action);
  auto& turns = world.GetSystem<SwitchParallelTurnsSystem>();
  if (isParallel) next.Add(turns.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Parallel, canUndoOthers));
  for (const auto& [otherPlayer, goods] : othersGains) {
    next.Add(gains.CreateGainGoodExpected(otherPlayer, goods, PersonalityType::Prefect, canUndoOthers));
  }
  for (const Entity ownAction : own) next.Add(ownAction);
  if (paysCoins) {
    for (const Entity gain : coinsForFrancincense()) next.Add(gain);
  }
  if (isParallel) next.Add(turns.CreateSwitchCurrentTurnTypeExpected(player, TurnType::Series, canUndoOwn));
  if (hasBonusFood) {
    next.Add(world.GetSystem<MoveBonusFoodToNextProvinceSystem>().CreateNewMoveBonusFoodToNextProvinceExpected(player));
  }
  if (hasTitle(player)) {
    next.Add(world.GetSystem<ChangePraefectusMagnusOwnerSystem>().CreateNewChangePraefectusMagnusOwnerExpected(player));
  }
}

void TriggerProductionInAProvinceSystem::revert(Entity action) {
  GetWorld().Set(GetWorld().Get<TriggerProductionInAProvinceA>(action).SelectedProvince, ProvinceStatus{true});
}

std::vector<Entity> TriggerProductionInAProvinceSystem::ownActions(const Harvest& harvest) {
  const auto& tiles = GetWorld().GetSystem<ForumTilesSystem>();
  const bool isFreeChoice = harvest.Bonus.GoodType == GoodType::ANY;
  if (!isFreeChoice && tiles.HasPlayerTile(harvest.PlayerId, ForumTileType::LinusPompeius)) {
    return choiceOfProducedGood(harvest);
  }
  auto goods = GetProductionBonusForCurrentPlayer(harvest.PlayerId, harvest.Province);
  if (harvest.TitleBonus.GoodType != GoodType::ANY && harvest.TitleBonus.Quantity > 0) {
    EnumsLogic::Add(goods, {harvest.TitleBonus});
  }
  if (harvest.HasBonusFood) EnumsLogic::Add(goods, {BonusFood});
  if (!isFreeChoice && tiles.HasPlayerTile(harvest.PlayerId, ForumTileType::ClaudiusPompeius)) {
    return saleOfBonus(harvest, goods);
  }
  return gainOfEverything(harvest, std::move(goods));
}

/// In place of the province's good the player takes any that its cities produce, and with the title another one.
std::vector<Entity> TriggerProductionInAProvinceSystem::choiceOfProducedGood(const Harvest& harvest) {
  auto& world = GetWorld();
  auto goods = GetProductionBonusForCurrentPlayer(harvest.PlayerId, harvest.Province);
  if (harvest.HasBonusFood) EnumsLogic::Add(goods, {BonusFood});
  const bool choosesTwice = hasTitle(harvest.PlayerId) && !hasFishMarket();
  if (hasTitle(harvest.PlayerId) && hasFishMarket()) goods.push_back(harvest.TitleBonus);
  Entity gain;
  if (!goods.empty()) {
    gain = world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(harvest.PlayerId, goods, PersonalityType::Prefect,
                                                                    true);
  }

  std::vector<GoodTypeWithQuantity> offered;
  for (const GoodType good : GetGoodsProducedInCitiesInProvince(harvest.Province)) offered.push_back({good, 1});
  if (std::ranges::find(offered, harvest.Bonus.GoodType, &GoodTypeWithQuantity::GoodType) == offered.end()) {
    offered.push_back(harvest.Bonus);
  }
  std::vector<Entity> actions = {
      world.GetSystem<LinusPompeiusSystem>().CreateNewActionEntity(harvest.PlayerId, offered, gain)};
  if (choosesTwice) {
    actions.push_back(world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
        harvest.PlayerId, offered, gain, PersonalityType::NoType));
  }
  actions.push_back(gain);
  return actions;
}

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
  const bool canUndo = harvest.OthersAreAutomatic || !isOnlineGame || !isAutomatic;
  const Entity gain = gains.CreateGainGoodExpected(harvest.PlayerId, goods, PersonalityType::Prefect, canUndo);
  if (!isFreeChoice || hasFishMarket()) return {gain};

  const Entity choice = world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
      harvest.PlayerId, GetListOfAnyGoods(), gain, PersonalityType::Prefect);
  world.Put(choice, ProvinceSource{harvest.Province});
  return {choice, gain};
}

std::vector<Entity> TriggerProductionInAProvinceSystem::coinsForFrancincense() {
  auto& world = GetWorld();
  const auto& posts = world.GetSystem<TradingPostSystem>();
  std::vector<Entity> actions;
  for (int32_t player = 0; player < world.GetSystem<PlayersSystem>().GetPlayersCount(); ++player) {
    if (!posts.HasPlayerColonistInTradingPostOfType(player, TradingPostType::Francincense)) continue;
    actions.push_back(
        world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, TradingPostSystem::CoinsForFrancincense));
    world.Add<CoinsFromTradingPostTag>(actions.back());
  }
  return actions;
}

}  // namespace game
