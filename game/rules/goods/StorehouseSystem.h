#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

class AddAndRemoveComponentsSystem;
class PlayersSystem;
class RulesSystem;

/// The players' storehouses: goods, colonists that are not on the board, and room. An entity that is no storehouse
/// holds nothing, has no room and can pay nothing.
class StorehouseSystem : public engine::System, public IUndoResult {
public:
  Entity GetStorehouseEntityWithPlayerID(int32_t playerId) const;

  // Goods.
  int32_t GetGoodCount(Entity storehouseEntity, GoodType goodType) const;
  int32_t GetGoodCount(Entity storehouseEntity) const;
  GoodsArray GetGoodsAsArray(Entity storehouseEntity) const;
  std::vector<GoodTypeWithQuantity> GetGoodsAsList(Entity storehouseEntity) const;
  /// What the goods of a list add up to.
  static GoodsArray GetCostArray(const std::vector<GoodTypeWithQuantity>& cost);
  /// Salt stands in for any missing good but fish.
  bool CanFullfillCost(Entity storehouseEntity, const GoodsArray& cost) const;
  bool CanFullfillCost(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& cost) const;
  /// Nothing stands in for anything.
  bool ContainsSpecifiedGoods(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& goods) const;

  // Room. A colonist and a good take one slot each; two fish share one.
  int32_t GetMaxStorageSpace(Entity storehouseEntity) const;
  int32_t GetStorageSpaceLeft(Entity storehouseEntity) const;
  int64_t GetSlotsForAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const;
  bool CanStorehouseContainsAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const;

  // Changes. The caller has made sure that there is room and that the goods are there, and takes goods back himself.
  void AddGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  void RemoveGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  /// False where no colonist of the type is left.
  bool RemoveColonist(Entity requester, Entity storehouseEntity, ColonistType colonistType, bool addResult);

  void SetupDefaultStorehouseValues();
  /// Without goods: the players buy them.
  void SetupAlternativeStartStorehouseValues();

  void UndoResult(Entity entity) override;

protected:
  void OnCreate() override;

private:
  template <typename GetQuantity>
  void setup(GetQuantity getQuantity);
  void setupColonists(Entity storehouse);

  AddAndRemoveComponentsSystem* componentSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
  RulesSystem* rulesSystem = nullptr;
};

}  // namespace game
