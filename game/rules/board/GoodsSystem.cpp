#include "game/rules/board/GoodsSystem.h"

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/RulesSystem.h"

namespace game {
namespace {

struct CityGoods {
  CityType Type;
  std::vector<GoodType> Base;
  /// The good that is added on maps with many cities.
  GoodType Extra;
  /// The last good of the list in games without salt: LastWithExtra on maps with many cities, Last on all others. In
  /// games with salt, the last good is salt.
  GoodType LastWithExtra, Last;
};

const std::vector<CityGoods>& table() {
  using enum GoodType;
  static const std::vector<CityGoods> rows = {
      {CityType::A, {BRICK, BRICK, FOOD, TOOL, WINE, CLOTH}, FOOD, TOOL, FOOD},
      {CityType::B, {BRICK, BRICK, FOOD, FOOD, TOOL, WINE, CLOTH}, TOOL, WINE, TOOL},
      {CityType::C, {BRICK, BRICK, BRICK, FOOD, FOOD, TOOL, TOOL, WINE, CLOTH}, WINE, CLOTH, WINE},
      {CityType::D, {FOOD, TOOL, WINE, CLOTH}, BRICK, BRICK, BRICK},
  };
  return rows;
}

}  // namespace

int32_t GoodsSystem::GetValueForGood(int32_t, GoodType goodType) const {
  return EnumsLogic::GetValue(goodType, true);
}

bool GoodsSystem::IsInPlay(GoodType goodType) const {
  // A type that another device has sent may be no good at all, or a combination of several. Its value is then 0.
  if (EnumsLogic::GetValue(goodType, true) == 0) return false;
  const RulesDataContainer rules = GetWorld().GetSystem<RulesSystem>().GetRulesDataContainer();
  if (goodType == GoodType::SALT) return rules.ruleVariantSaltGood == RuleVariantSaltGood::Enabled;
  return goodType != GoodType::FISH || EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket);
}

std::vector<GoodType> GoodsSystem::GetGoodsForCityType(CityType cityType) const {
  const auto& rules = GetWorld().GetSystem<RulesSystem>();
  return GetGoodsForCityType(cityType, rules.GetMapName(),
                             rules.GetRulesDataContainer().ruleVariantSaltGood == RuleVariantSaltGood::Enabled);
}

std::vector<GoodType> GoodsSystem::GetGoodsForCityType(CityType cityType, MapName mapName, bool saltEnabled) {
  const auto row = std::ranges::find(table(), cityType, &CityGoods::Type);
  if (row == table().end()) return {};
  std::vector<GoodType> goods = row->Base;
  const bool extra = RulesOf(mapName).ManyCities;
  if (extra) goods.push_back(row->Extra);
  goods.push_back(saltEnabled ? GoodType::SALT : extra ? row->LastWithExtra : row->Last);
  return goods;
}

}  // namespace game
