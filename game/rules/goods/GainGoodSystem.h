#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class StorehouseSystem;

/// Goods on offer. The player takes them all, or as many as fill his storehouse.
class GainGoodSystem : public ActionSystem<GainGoodE, GainGoodA> {
public:
  Entity CreateGainGoodExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                PersonalityType personalitySource, bool canUndo);
  Entity CreateGainGoodExpected(int32_t playerId, const GoodTypeWithQuantity& good, PersonalityType personalitySource);

  std::vector<GoodTypeWithQuantity> GetGoodsListFromExpected(Entity entity) const;
  /// Whether the player has nothing to decide. It counts kinds of goods, so the goods may still not fit.
  bool IsGainGoodActionAutomatic(int32_t playerId, const GoodsArray& goodsToTake) const;
  /// Offers more in a gain that is still to come. Its offer then names each good once.
  void AddToPendingGain(Entity requester, Entity pendingGain, const GoodTypeWithQuantity& good);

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
