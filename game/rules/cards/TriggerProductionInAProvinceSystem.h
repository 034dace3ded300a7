#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Prefect: production in a province. Everybody with a house there gains goods, all players at the same time.
class TriggerProductionInAProvinceSystem
    : public ActionSystem<TriggerProductionInAProvinceE, TriggerProductionInAProvinceA> {
public:
  struct PlayersGain {
    int32_t PlayerId;
    std::vector<GoodTypeWithQuantity> Goods;
  };
  struct OwnGain {
    /// ANY stands for goods that the player chooses then.
    std::vector<GoodTypeWithQuantity> Goods;
    int32_t Coins = 0;
  };

  /// Online a player cannot take back what made others decide.
  bool isOnlineGame = false;

  Entity CreateTriggerProductionExpected(int32_t playerId);

  // What a harvest brings.
  /// To the player who plays the Prefect, with everything that adds to it. A bonus that he may sell counts as a good.
  OwnGain GetOwnGain(int32_t playerId, Entity province) const;
  std::vector<PlayersGain> GetProductionBonusForOtherPlayers(int32_t exceptedId, Entity selectedProvince) const;
  /// One entry for each city.
  std::vector<GoodTypeWithQuantity> GetProductionBonusForCurrentPlayer(int32_t playerId, Entity selectedProvince) const;
  GoodTypeWithQuantity GetGoodFromPreafectusMagnusIfNeeded(int32_t playerID,
                                                           const GoodTypeWithQuantity& goodTypeWithQuantity) const;
  GoodTypeWithQuantity GetBonusFromProvince(int32_t playerID, Entity selecedProvince,
                                            bool includePrefectusMagnus) const;
  /// A preview for all players, without bonus food, fish market and forum tiles.
  std::vector<PlayersGain> GetBonuses(int32_t playerID, Entity selecedProvince, bool includeProvinceBonus) const;
  /// Each good once.
  std::vector<GoodType> GetGoodsProducedInCitiesInProvince(Entity province) const;
  static std::vector<GoodType> GetListOfAnyGoods();

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  struct Harvest {
    int32_t PlayerId;
    Entity Province;
    GoodTypeWithQuantity Bonus, TitleBonus;
    bool HasBonusFood, OthersAreAutomatic = false;
  };

  Harvest harvestOf(int32_t playerId, Entity province) const;
  bool hasFishMarket() const;
  bool hasTitle(int32_t playerId) const;
  void addProductionOfCities(std::vector<PlayersGain>& gains, Entity province, int32_t exceptedId) const;
  bool choosesProducedGood(const Harvest& harvest) const;
  /// Without the province's own good.
  std::vector<GoodTypeWithQuantity> goodsBesideBonus(const Harvest& harvest) const;
  bool paysForFrancincense(Entity province) const;
  // The actions of the player who harvests, in order.
  std::vector<Entity> ownActions(const Harvest& harvest);
  std::vector<Entity> choiceOfProducedGood(const Harvest& harvest);
  std::vector<Entity> saleOfBonus(const Harvest& harvest, const std::vector<GoodTypeWithQuantity>& goods);
  std::vector<Entity> gainOfEverything(const Harvest& harvest, std::vector<GoodTypeWithQuantity> goods);
  std::vector<Entity> coinsForFrancincense();
};

}  // namespace game
