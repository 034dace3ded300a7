#pragma once

#include <string_view>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/State.h"

namespace game {

/// The provinces: their goods, and whether they have produced. The marker of a province that has produced shows its
/// back, on which there are coins. Lists are in the order of the board.
class ProvincesSystem : public engine::System {
public:
  // Misspelt: CreateProvinceEntity.
  Entity CrteateProvinceEntity(std::string_view provinceName, TradingPostType tradingPostType, int32_t bonusFoodOrder,
                               bool freeChoiceGood);
  /// Creates a province with a fixed good.
  Entity CreateImmutableProvinceEntity(std::string_view provinceName, TradingPostType tradingPostType,
                                       const GoodTypeWithQuantity& immutableGood, int32_t bonusFoodOrder);
  /// Gives each province the most valuable good of its cities, or fish in games with a fish market. Returns the
  /// remaining markers, from which the Roman castles draw.
  std::vector<GoodType> SetupGoodsInProvinces();
  static std::vector<GoodType> GetBonusMarkersList(const RulesDataContainer& rules);
  /// The number of coins on the back of the marker with this good.
  static int32_t CoinsOnMarker(GoodType bonus);

  std::vector<Entity> GetAllProvinces() const;
  std::vector<Entity> GetAllActiveProvinces() const { return provincesWithStatus(true); }
  std::vector<Entity> GetAllNotActiveProvinces() const { return provincesWithStatus(false); }
  bool IsProvinceActive(Entity entity) const;
  GoodTypeWithQuantity GetProductionGood(Entity provinceEntity) const;
  int32_t GetProductionCoins(Entity provinceEntity) const;
  std::vector<Entity> GetAllCitiesInAProvince(Entity provinceEntity) const;
  std::vector<Entity> GetProvincesWithAtLeastNHouses(int32_t playerId, int32_t n) const;

private:
  std::vector<Entity> provincesWithStatus(bool active) const;
};

}  // namespace game
