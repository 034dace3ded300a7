#pragma once

#include <cstdint>
#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/GoodType.h"

namespace game {

enum class MapName : int32_t;

/// The goods that players can buy and sell for coins, in the order of their prices. Salt can only be sold, and fish can
/// be neither bought nor sold.
inline constexpr GoodType MarketGoods[] = {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE,
                                           GoodType::CLOTH};

/// The values of goods, and the goods that cities of each CityType can produce.
class GoodsSystem : public engine::System {
public:
  int32_t GetValueForGood(int32_t playerId, GoodType goodType) const;
  /// Whether the good exists in this game. Salt and fish depend on rule variants.
  bool IsInPlay(GoodType goodType) const;
  std::vector<GoodType> GetGoodsForCityType(CityType cityType) const;
  static std::vector<GoodType> GetGoodsForCityType(CityType cityType, MapName mapName, bool saltEnabled);
};

}  // namespace game
