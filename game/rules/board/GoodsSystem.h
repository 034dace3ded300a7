#pragma once

#include <cstdint>
#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/GoodType.h"

namespace game {

enum class MapName : int32_t;

/// What goods are worth, and which ones the cities of each letter draw from.
class GoodsSystem : public engine::System {
public:
  int32_t GetValueForGood(int32_t playerId, GoodType goodType) const;
  /// Salt and fish belong to rule variants.
  bool IsInPlay(GoodType goodType) const;
  std::vector<GoodType> GetGoodsForCityType(CityType cityType) const;
  static std::vector<GoodType> GetGoodsForCityType(CityType cityType, MapName mapName, bool saltEnabled);
};

}  // namespace game
