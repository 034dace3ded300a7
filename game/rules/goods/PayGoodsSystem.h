#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class StorehouseSystem;

/// The action of paying goods. A price of the type ANY can be paid with all goods except fish; salt can replace every
/// good.
class PayGoodsSystem : public ActionSystem<PayGoodsE, PayGoodsA> {
public:
  Entity CreatePayGoodsExpected(int32_t playerId, const GoodTypeWithQuantity& good);
  Entity CreatePayGoodsExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods);

protected:
  void OnCreate() override;
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  CurrentActionSystem* currentActionSystem = nullptr;
  StorehouseSystem* storehouseSystem = nullptr;
};

}  // namespace game
