#pragma once

#include <cstdint>
#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/GoodType.h"

namespace game {

enum class MapName : int32_t;

/// The values of goods, and the goods that cities of each letter can produce.
class GoodsSystem : public engine::System {
public:
  int32_t GetValueForGood(int32_t playerId, GoodType goodType) const;
  /// Whether the good exists in this game. Salt and fish depend on rule variants.
  bool IsInPlay(GoodType goodType) const;
  std::vector<GoodType> GetGoodsForCityType(CityType cityType) const;
  static std::vector<GoodType> GetGoodsForCityType(CityType cityType, MapName mapName, bool saltEnabled);
};

}  // namespace game
