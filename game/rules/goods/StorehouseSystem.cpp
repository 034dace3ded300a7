#include "game/rules/goods/StorehouseSystem.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "game/rules/goods/GoodsLists.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

struct StartingGood {
  GoodType Good;
  int32_t Quantity, QuantityWithSalt;
};

/// The goods at the start of a game. Storehouses keep their goods in this order.
constexpr StartingGood StartingGoods[] = {
    {GoodType::FOOD, 2, 1}, {GoodType::CLOTH, 1, 1}, {GoodType::WINE, 1, 1}, {GoodType::BRICK, 1, 1},
    {GoodType::TOOL, 1, 1}, {GoodType::SALT, 0, 1},  {GoodType::FISH, 0, 0},
};

constexpr ColonistsCount DefaultColonists = {LogicConsts::DefaultStartLandColonistsInStorehouseCount,
                                             LogicConsts::DefaultStartSeaColonistsInStorehouseCount};
constexpr ColonistsCount IslandsColonists = {LogicConsts::StartLandColonistsInStorehouseBalearicaCount,
                                             LogicConsts::StartSeaColonistsInStorehouseBaelaricaCount};
// The second members of teams have more colonists in the storehouse, since they place their first ones during the game.
constexpr ColonistsCount SecondTeammateColonists = {3, 3};
constexpr ColonistsCount SecondTeammateHarborsColonists = {3, 2};

constexpr size_t Fish = EnumsLogic::ToIndex(GoodType::FISH);
constexpr size_t Salt = EnumsLogic::ToIndex(GoodType::SALT);

int64_t sumOf(const GoodsArray& goods) {
  return std::accumulate(goods.begin(), goods.end(), int64_t{0});
}

int64_t slotsFor(const GoodsArray& goods) {
  return sumOf(goods) - goods[Fish] + (goods[Fish] + 1) / 2;
}

int32_t* countOf(ColonistsCount& colonists, ColonistType type) {
  if (type == ColonistType::LandColonist) return &colonists.LandColonistsCount;
  if (type == ColonistType::SeaColonist) return &colonists.SeaColonistsCount;
  return nullptr;
}

}  // namespace

void StorehouseSystem::OnCreate() {
  auto& world = GetWorld();
  componentSystem = &world.GetSystem<AddAndRemoveComponentsSystem>();
  playersSystem = &world.GetSystem<PlayersSystem>();
  rulesSystem = &world.GetSystem<RulesSystem>();
}

Entity StorehouseSystem::GetStorehouseEntityWithPlayerID(int32_t playerId) const {
  const auto& world = GetWorld();
  for (const Entity storehouse : world.Entities(engine::With<StorehouseGood, PlayerID>())) {
    if (world.Get<PlayerID>(storehouse).Value == playerId) return storehouse;
  }
  return {};
}

int32_t StorehouseSystem::GetGoodCount(Entity storehouseEntity, GoodType goodType) const {
  return GetGoodsAsArray(storehouseEntity)[EnumsLogic::ToIndex(goodType)];
}

int32_t StorehouseSystem::GetGoodCount(Entity storehouseEntity) const {
  return sumOf(GetGoodsAsArray(storehouseEntity));
}

GoodsArray StorehouseSystem::GetGoodsAsArray(Entity storehouseEntity) const {
  return GetCostArray(GetGoodsAsList(storehouseEntity));
}

std::vector<GoodTypeWithQuantity> StorehouseSystem::GetGoodsAsList(Entity storehouseEntity) const {
  return GoodsIn<StorehouseGood>(GetWorld(), storehouseEntity);
}

GoodsArray StorehouseSystem::GetCostArray(const std::vector<GoodTypeWithQuantity>& cost) {
  GoodsArray sums{};
  for (const auto& good : cost) sums[EnumsLogic::ToIndex(good.GoodType)] += good.Quantity;
  return sums;
}

bool StorehouseSystem::CanFullfillCost(Entity storehouseEntity, const GoodsArray& cost) const {
  if (!GetWorld().Has<StorehouseGood>(storehouseEntity)) return false;
  const GoodsArray goods = GetGoodsAsArray(storehouseEntity);
  int64_t missing = 0;
  for (size_t index = 0; index < cost.size(); ++index) {
    if (index != Salt) missing += std::max<int64_t>(cost[index] - goods[index], 0);
  }
  return cost[Fish] <= goods[Fish] && missing + cost[Salt] <= goods[Salt];
}

bool StorehouseSystem::CanFullfillCost(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& cost) const {
  return CanFullfillCost(storehouseEntity, GetCostArray(cost));
}

bool StorehouseSystem::ContainsSpecifiedGoods(Entity storehouseEntity,
                                              const std::vector<GoodTypeWithQuantity>& goods) const {
  return GetWorld().Has<StorehouseGood>(storehouseEntity) &&
         std::ranges::equal(GetCostArray(goods), GetGoodsAsArray(storehouseEntity), std::ranges::less_equal());
}

int32_t StorehouseSystem::GetMaxStorageSpace(Entity storehouseEntity) const {
  return GetWorld().Has<StorageSpace>(storehouseEntity) ? GetWorld().Get<StorageSpace>(storehouseEntity).Value : 0;
}

int32_t StorehouseSystem::GetStorageSpaceLeft(Entity storehouseEntity) const {
  const auto& world = GetWorld();
  if (!world.Has<StorageSpace>(storehouseEntity) || !world.Has<ColonistsCount>(storehouseEntity)) return 0;
  return GetMaxStorageSpace(storehouseEntity) - world.Get<ColonistsCount>(storehouseEntity).GetTotalCount() -
         static_cast<int32_t>(slotsFor(GetGoodsAsArray(storehouseEntity)));
}

int64_t StorehouseSystem::GetSlotsForAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const {
  const GoodsArray stock = GetGoodsAsArray(storehouseEntity);
  GoodsArray all;
  std::ranges::transform(stock, goodsToTake, all.begin(), std::plus());
  return slotsFor(all) - slotsFor(stock);
}

bool StorehouseSystem::CanStorehouseContainsAdditionalGoods(Entity storehouseEntity,
                                                            const GoodsArray& goodsToTake) const {
  return GetSlotsForAdditionalGoods(storehouseEntity, goodsToTake) <= GetStorageSpaceLeft(storehouseEntity);
}

void StorehouseSystem::AddGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good) {
  for (auto& [stored] : GetWorld().GetBuffer<StorehouseGood>(storehouseEntity)) {
    if (stored.GoodType == good.GoodType) stored.Quantity += good.Quantity;
  }
}

void StorehouseSystem::RemoveGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good) {
  AddGoods(storehouseEntity, {good.GoodType, -good.Quantity});
}

bool StorehouseSystem::RemoveColonist(Entity requester, Entity storehouseEntity, ColonistType colonistType,
                                      bool addResult) {
  auto& world = GetWorld();
  if (!world.Has<ColonistsCount>(storehouseEntity)) return false;
  int32_t* count = countOf(world.Edit<ColonistsCount>(storehouseEntity), colonistType);
  if (!count || *count == 0) return false;
  const int32_t previousCount = (*count)--;
  if (addResult) {
    const int32_t owner = world.Get<PlayerID>(storehouseEntity).Value;
    componentSystem->AddResult(requester, ColonistCountChangedResult{owner, colonistType, previousCount});
  }
  return true;
}

void StorehouseSystem::SetupDefaultStorehouseValues() {
  const bool salt = rulesSystem->GetRulesDataContainer().ruleVariantSaltGood == RuleVariantSaltGood::Enabled;
  setup([salt](const StartingGood& good) { return salt ? good.QuantityWithSalt : good.Quantity; });
}

void StorehouseSystem::SetupAlternativeStartStorehouseValues() {
  setup([](const StartingGood&) { return 0; });
}

template <typename GetQuantity>
void StorehouseSystem::setup(GetQuantity getQuantity) {
  auto& world = GetWorld();
  for (const Entity storehouse : world.Entities(engine::With<StorehouseGood, PlayerID>())) {
    world.Set(storehouse, StorageSpace{LogicConsts::DefaultStorageSpace});
    setupColonists(storehouse);
    const auto goods = world.GetBuffer<StorehouseGood>(storehouse);
    for (const StartingGood& good : StartingGoods) goods.Add({{good.Good, getQuantity(good)}});
  }
}

void StorehouseSystem::setupColonists(Entity storehouse) {
  const MapRules& map = rulesSystem->GetMapRules();
  ColonistsCount colonists = map.Islands ? IslandsColonists : DefaultColonists;
  if (playersSystem->IsPlayerWithIdASecondTeammate(GetWorld().Get<PlayerID>(storehouse).Value)) {
    colonists = map.Harbors ? SecondTeammateHarborsColonists : SecondTeammateColonists;
  }
  GetWorld().Set(storehouse, colonists);
}

void StorehouseSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<ColonistCountChangedResult>(entity)) return;
  const auto [owner, type, previousCount] = world.Get<ColonistCountChangedResult>(entity);
  int32_t* count = countOf(world.Edit<ColonistsCount>(GetStorehouseEntityWithPlayerID(owner)), type);
  if (count) *count = previousCount;
}

}  // namespace game
