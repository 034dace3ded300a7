#pragma once

#include <string_view>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/State.h"

namespace game {

/// The cities with their goods and houses, and the cost of houses. Lists are in the order of the board.
class CitiesSystem : public engine::System {
public:
  struct CityKind {
    game::ColonistType ColonistType;
    game::CityType CityType;
    bool IsHarbor = false;
    bool IsRomanCastle = false;
  };
  Entity CreateCityEntity(std::string_view cityName, const CityKind& kind, Entity province);
  /// Draws the good of each city from the goods for its letter (CityType). In the tutorial, two cities always produce
  /// wine.
  void SetupGoodsInCities(int32_t seedModifier, bool tutorialSetup);
  void SetupGoodsInRomanCastles(std::vector<GoodType> goodMarkersLeft, int32_t seedModifier);

  // Houses. BuildAHouse and RemoveAHouse leave no undo record, because BuildHousesSystem undoes its buildings itself.
  void BuildAHouse(Entity cityEntity, int32_t playerId);
  void RemoveAHouse(Entity cityEntity, int32_t playerId);
  bool CanPlayerBuildHouseInACity(int32_t playerId, Entity cityEntity) const;
  std::vector<int32_t> GetPlayersWithHouses(Entity cityEntity) const;
  std::vector<GoodTypeWithQuantity> GetBuildCostGoods(Entity cityEntity) const;
  static int32_t GetBaseCoinsCostOfBuilding(GoodType goodType);
  int32_t GetBuildCostCoins(Entity cityEntity, bool considerOtherPlayers) const;
  /// The cost of a house in a city that produces this good: the goods, and the coins, which rise with each house that
  /// is already there.
  static std::vector<GoodTypeWithQuantity> GetBuildCostGoods(const GoodTypeWithQuantity& made);
  static int32_t GetBuildCostCoins(GoodType made, size_t houses);

  GoodTypeWithQuantity GetProductionGood(Entity cityEntity) const;
  GoodType GetMostValuableGoodInCitiesInAProvince(Entity provinceEntity, bool checkSalt) const;
  /// The goods that cities with a house of the player produce, without duplicates.
  std::vector<GoodType> GetProducedGoodTypes(int32_t playerId) const;
  std::vector<GoodType> GetProducedGoodTypesWithoutSalt(int32_t playerId) const;

  std::vector<Entity> GetAllCities() const;
  Entity GetCapital() const;
  std::vector<Entity> GetStartingCities() const;
  std::vector<Entity> GetAllCitiesWithColonistsOfPlayer(int32_t playerId) const;
  // Misspelt: GetCitiesWithoutAHouseOfPlayerWithGivenGood.
  std::vector<Entity> GetCitiesWihoutAHouseOfPlayerWithGivenGood(int32_t playerId, GoodType goodType) const;
  std::vector<Entity> GetAllCitiesWithHouseOfPlayer(int32_t playerId) const;
  std::vector<Entity> GettAllHarborCitiesOfPlayer(int32_t playerId) const;
  std::vector<Entity> GetAllCitiesWithHouseOfPlayerWithProducedGood(int32_t playerId, GoodType producedGood) const;
  std::vector<Entity> GetAllCitiesWithHouseOfPlayerExcludingOneProducedGood(int32_t playerId,
                                                                            GoodType excludedGood) const;
  std::vector<Entity> GetPlayerCitiesWithHousesInAProvince(int32_t playerId, Entity provinceEntity) const;
  std::vector<Entity> GetPlayersCitiesWithHousesInAProvince(int32_t playerId1, int32_t playerId2,
                                                            Entity provinceEntity) const;
  std::vector<Entity> GetAllCitiesWithHousesInAProvince(Entity provinceEntity) const;
  /// The cities at the other ends of the city's lines, and the city itself.
  std::vector<Entity> GetConnectedCities(Entity city) const;
  std::vector<Entity> GetAllCitiesExceptStartingOnesAndAdjecentToIt() const;  // Misspelt: Adjacent.

private:
  GoodType drawGood(std::vector<GoodType>& markers, int32_t& seedModifier) const;
  template <typename Condition>
  std::vector<Entity> citiesWhere(Condition condition) const;
  bool hasHouse(Entity city, int32_t playerId) const;
  bool isIn(Entity city, Entity province) const { return GetWorld().Get<ProvinceID>(city).Value == province; }
  std::vector<Entity> placesTwoStepsFrom(Entity place) const;
};

}  // namespace game
