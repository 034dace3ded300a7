#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of the Prefect that makes a province produce. All players with houses there gain goods, at the same time.
class TriggerProductionInAProvinceSystem
    : public ActionSystem<TriggerProductionInAProvinceE, TriggerProductionInAProvinceA> {
public:
  struct PlayersGain {
    int32_t PlayerId;
    std::vector<GoodTypeWithQuantity> Goods;
  };
  struct OwnGain {
    /// The gained goods. The type ANY stands for a good that the player still has to choose.
    std::vector<GoodTypeWithQuantity> Goods;
    int32_t Coins = 0;
  };

  /// Whether the game is an online game. There, the action can't be undone once other players have to decide something
  /// because of it.
  bool isOnlineGame = false;

  Entity CreateTriggerProductionExpected(int32_t playerId);

  // The results of production.
  /// What the player who plays the Prefect gains, including the effects of the title, the bonus food and forum tiles. A
  /// bonus good that he may sell counts as a good.
  OwnGain GetOwnGain(int32_t playerId, Entity province) const;
  std::vector<PlayersGain> GetProductionBonusForOtherPlayers(int32_t exceptedId, Entity selectedProvince) const;
  /// The goods from the player's cities in the province, one entry per city.
  std::vector<GoodTypeWithQuantity> GetProductionBonusForCurrentPlayer(int32_t playerId, Entity selectedProvince) const;
  // Misspelt: GetGoodFromPraefectusMagnusIfNeeded.
  GoodTypeWithQuantity GetGoodFromPreafectusMagnusIfNeeded(int32_t playerID,
                                                           const GoodTypeWithQuantity& goodTypeWithQuantity) const;
  GoodTypeWithQuantity GetBonusFromProvince(int32_t playerID, Entity selecedProvince,
                                            bool includePrefectusMagnus) const;
  /// What each player would gain, without bonus food, fish market and forum tiles. For previews.
  std::vector<PlayersGain> GetBonuses(int32_t playerID, Entity selecedProvince, bool includeProvinceBonus) const;
  /// The goods that the cities of the province produce, without duplicates.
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
  /// The goods that the player gains besides the province's own good.
  std::vector<GoodTypeWithQuantity> goodsBesideBonus(const Harvest& harvest) const;
  bool paysForFrankincense(Entity province) const;
  // The actions of the player who plays the Prefect, in their order.
  std::vector<Entity> ownActions(const Harvest& harvest);
  std::vector<Entity> choiceOfProducedGood(const Harvest& harvest);
  std::vector<Entity> saleOfBonus(const Harvest& harvest, const std::vector<GoodTypeWithQuantity>& goods);
  std::vector<Entity> gainOfEverything(const Harvest& harvest, std::vector<GoodTypeWithQuantity> goods);
  std::vector<Entity> coinsForFrancincense();
};

}  // namespace game
