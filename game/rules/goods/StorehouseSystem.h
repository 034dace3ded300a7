#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The players' storehouses: goods, colonists that are not on the board, and room.
class StorehouseSystem : public engine::System, public IUndoResult {
public:
  Entity GetStorehouseEntityWithPlayerID(int32_t playerId) const;
  int32_t GetGoodCount(Entity storehouseEntity, GoodType goodType) const;
  int32_t GetGoodCount(Entity storehouseEntity) const;
  GoodsArray GetGoodsAsArray(Entity storehouseEntity) const;
  bool CanFullfillCost(Entity storehouseEntity, const GoodsArray& cost) const;
  bool CanFullfillCost(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& cost) const;
  bool ContainsSpecifiedGoods(Entity storehouseEntity, const std::vector<GoodTypeWithQuantity>& goods) const;
  int32_t GetStorageSpaceLeft(Entity storehouseEntity) const;
  bool CanStorehouseContainsAdditionalGoods(Entity storehouseEntity, const GoodsArray& goodsToTake) const;
  void AddGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  void RemoveGoods(Entity storehouseEntity, const GoodTypeWithQuantity& good);
  bool RemoveColonist(Entity requester, Entity storehouseEntity, ColonistType colonistType, bool addResult);
  Entity CreateStorehouse(int32_t playerId);
  void SetupDefaultStorehouseValues();
  void SetupAlternativeStartStorehouseValues();

  void UndoResult(Entity entity) override;
};

}  // namespace game
