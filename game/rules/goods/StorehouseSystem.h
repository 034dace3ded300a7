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

/// The players' storehouses: their goods, the colonists that aren't on the board, and the free space. For an entity
/// that is no storehouse, all answers are 0 or false.
class StorehouseSystem : public engine::System, public IUndoResult {
public:
  Entity GetStorehouseEntityWithPlayerID(int32_t playerId) const;

  // Goods.
  int32_t GetGoodCount(Entity storehouseEntity, GoodType goodType) const;
  int32_t GetGoodCount(Entity storehouseEntity) const;
  GoodsArray GetGoodsAsArray(Entity storehouseEntity) const;
  std::vector<GoodTypeWithQuantity> GetGoodsAsList(Entity storehouseEntity) const;
  /// Adds up the quantities of each good.
  static GoodsArray GetCostArray(const std::vector<GoodTypeWithQuantity>& cost);
  /// Whether the storehouse can pay the cost. Salt can replace any missing good except fish.
  bool CanFullfillCost(Entity storehouseEntity, const GoodsArray& cost) const;  // Misspelt: CanFulfillCost.
  bool CanFullfillCost(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& cost) const;
  /// Whether the storehouse holds exactly these goods, without replacements by salt.
  bool ContainsSpecifiedGoods(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& goods) const;

  // Space. A colonist and a good need one slot each; two fish share a slot.
  int32_t GetMaxStorageSpace(Entity storehouseEntity) const;
  int32_t GetStorageSpaceLeft(Entity storehouseEntity) const;
  int64_t GetSlotsForAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const;
  bool CanStorehouseContainsAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const;

  // Changes. The caller has to check space and goods before, and has to undo changes of goods itself.
  void AddGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  void RemoveGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  /// Removes a colonist from the storehouse. Returns false if it holds no colonist of this type.
  bool RemoveColonist(Entity requester, Entity storehouseEntity, ColonistType colonistType, bool addResult);

  void SetupDefaultStorehouseValues();
  /// Empties the storehouses for games in which players buy their starting goods.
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
