/*
 * Creates the provinces, gives them their goods and answers questions about them and their cities.
 * Creation writes starting values for good and coins, which SetupGoodsInProvinces later replaces,
 * except in provinces with a free choice or a fixed good. That step therefore needs the provinces
 * to exist and, without a fish market, their cities to have goods. ProvinceStatus is what marks an
 * entity as a province: the lists select by it, and its flag tells whether the province is active.
 */
#include "game/rules/board/ProvincesSystem.h"

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/PlaceName.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/RulesSystem.h"

namespace game {
namespace {

// MoreWithSalt is an addition to Count and not a new total. A row with 4 and 1 gives 4 markers in
// a normal game and 5 with the salt variant.
struct Markers {
  GoodType Good;
  int32_t Count, MoreWithSalt;
};

constexpr Markers BonusMarkers[] = {
    {GoodType::BRICK, LogicConsts::BaseGameBrickMarkerCount, LogicConsts::BrindelBrickMarkerCount},
    {GoodType::CLOTH, LogicConsts::BaseGameClothMarkerCount, LogicConsts::BrindelClothMarkerCount},
    {GoodType::FOOD, LogicConsts::BaseGameFoodMarkerCount, LogicConsts::BrindelFoodMarekrCount},
    {GoodType::TOOL, LogicConsts::BaseGameToolMarkerCount, LogicConsts::BrindelToolMarkerCount},
    {GoodType::WINE, LogicConsts::BaseGameWineMarkerCount, LogicConsts::BrindelWineMarkerCount},
};

}  // namespace

Entity ProvincesSystem::CrteateProvinceEntity(std::string_view provinceName, TradingPostType tradingPostType,
                                              int32_t bonusFoodOrder, bool freeChoiceGood) {
  auto& world = GetWorld();
  const Entity province = world.GetSystem<CustomIDSystem>()
                              .CreateEntityWithCustomID<ProductionGood, ProductionCoins, Name, ProvinceStatus>();
  world.Set(province, PlaceName(provinceName));
  world.Set(province, ProvinceStatus{true});
  // One brick is only a starting value, and the 2 coins match CoinsOnMarker for brick. In a
  // province with a free choice, ANY and -1 show that nothing has been chosen yet, and
  // GetProductionCoins reports that -1 as 0.
  world.Set(province, ProductionGood{{freeChoiceGood ? GoodType::ANY : GoodType::BRICK, 1}});
  world.Set(province, ProductionCoins{freeChoiceGood ? -1 : 2});
  if (freeChoiceGood) world.Add<FreeChoiceGoodProvince>(province);
  if (tradingPostType != TradingPostType::NoType) world.Put(province, TradingPostProvinceTag{tradingPostType});
  // An order of -1 means that the province takes no part in the bonus food. Order 0 gives both the
  // order and the active tag, so the bonus food starts there; order 3, for example, gives only the
  // order.
  if (bonusFoodOrder != -1) world.Put(province, BonusFoodProvince{bonusFoodOrder});
  if (bonusFoodOrder == 0) world.Add<BonusFoodActiveProvinceTag>(province);
  return province;
}

// Builds an ordinary province first and then overwrites its good and coins. The coins are 1
// whatever the good is, so fixed wine gives 1 although CoinsOnMarker would give 2. The tag keeps
// SetupGoodsInProvinces from replacing these values.
Entity ProvincesSystem::CreateImmutableProvinceEntity(std::string_view provinceName, TradingPostType tradingPostType,
                                                      const GoodTypeWithQuantity& immutableGood,
                                                      int32_t bonusFoodOrder) {
  auto& world = GetWorld();
  const Entity province = CrteateProvinceEntity(provinceName, tradingPostType, bonusFoodOrder, false);
  world.Set(province, ProductionGood{immutableGood});
  world.Set(province, ProductionCoins{1});
  world.Add<ImmutableProvinceTag>(province);
  return province;
}

// The list is grouped by good and is not shuffled here. With the salt variant, the additional
// markers follow as a second series of groups after the basic ones.
std::vector<GoodType> ProvincesSystem::GetBonusMarkersList(const RulesDataContainer& rules) {
  std::vector<GoodType> markers;
  for (const Markers& row : BonusMarkers) markers.insert(markers.end(), row.Count, row.Good);
  if (rules.ruleVariantSaltGood != RuleVariantSaltGood::Enabled) return markers;
  for (const Markers& row : BonusMarkers) markers.insert(markers.end(), row.MoreWithSalt, row.Good);
  return markers;
}

std::vector<GoodType> ProvincesSystem::SetupGoodsInProvinces() {
  auto& world = GetWorld();
  const RulesDataContainer rules = world.GetSystem<RulesSystem>().GetRulesDataContainer();
  const bool fishMarket = EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket);
  auto markers = GetBonusMarkersList(rules);
  for (const Entity province :
       world.Entities(engine::With<ProvinceStatus>().Without<FreeChoiceGoodProvince, ImmutableProvinceTag>())) {
    // A fish market overrides the goods of the cities, so every province handled here gets fish.
    const GoodType good = fishMarket
                              ? GoodType::FISH
                              : world.GetSystem<CitiesSystem>().GetMostValuableGoodInCitiesInAProvince(province, false);
    // Without a good, the province keeps its starting values and uses up no marker, and the loop
    // goes on with the next one.
    if (good == GoodType::NONE) {
      DebugLogger_core::LogError("Goods cannot be given to the provinces");
      continue;
    }
    // Takes out a single marker, so two provinces with wine use up two wine markers. If no marker
    // matches, as with fish, which has no row in the table, the list stays unchanged and the
    // province still gets its good.
    if (const auto marker = std::ranges::find(markers, good); marker != markers.end()) markers.erase(marker);
    world.Set(province, ProductionGood{{good, 1}});
    world.Set(province, ProductionCoins{CoinsOnMarker(good)});
  }
  return markers;
}

int32_t ProvincesSystem::CoinsOnMarker(GoodType bonus) {
  return bonus == GoodType::CLOTH || bonus == GoodType::FISH ? 1 : 2;
}

std::vector<Entity> ProvincesSystem::GetAllProvinces() const {
  return GetWorld().Entities(engine::With<ProvinceStatus>());
}

std::vector<Entity> ProvincesSystem::provincesWithStatus(bool active) const {
  auto provinces = GetAllProvinces();
  std::erase_if(provinces, [&](Entity province) { return IsProvinceActive(province) != active; });
  return provinces;
}

// An entity without ProvinceStatus counts as not active, so callers need not check first that it
// is a province.
bool ProvincesSystem::IsProvinceActive(Entity entity) const {
  return GetWorld().Has<ProvinceStatus>(entity) && GetWorld().Get<ProvinceStatus>(entity).IsActive;
}

GoodTypeWithQuantity ProvincesSystem::GetProductionGood(Entity provinceEntity) const {
  return GetWorld().Has<ProductionGood>(provinceEntity) ? GetWorld().Get<ProductionGood>(provinceEntity).Good
                                                        : GoodTypeWithQuantity{};
}

int32_t ProvincesSystem::GetProductionCoins(Entity provinceEntity) const {
  if (!GetWorld().Has<ProductionCoins>(provinceEntity)) return 0;
  // The value is -1 as long as no player has chosen the good of the province.
  return std::max(GetWorld().Get<ProductionCoins>(provinceEntity).Coins, 0);
}

std::vector<Entity> ProvincesSystem::GetAllCitiesInAProvince(Entity provinceEntity) const {
  auto& world = GetWorld();
  if (!world.Has<ProvinceStatus>(provinceEntity)) return {};
  // Besides the province, a city must have a place for houses and a production good. Other
  // entities that merely carry a ProvinceID are left out.
  auto cities = world.Entities(engine::With<HousesHolder, ProductionGood, ProvinceID>());
  std::erase_if(cities, [&](Entity city) { return world.Get<ProvinceID>(city).Value != provinceEntity; });
  return cities;
}

// What is counted is the player's cities with houses, not single houses: with n = 2, he needs
// houses in two different cities of the province. An n of 0 or less keeps all provinces.
std::vector<Entity> ProvincesSystem::GetProvincesWithAtLeastNHouses(int32_t playerId, int32_t n) const {
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  auto provinces = GetAllProvinces();
  std::erase_if(provinces, [&](Entity province) {
    return static_cast<int32_t>(cities.GetPlayerCitiesWithHousesInAProvince(playerId, province).size()) < n;
  });
  return provinces;
}

}  // namespace game
