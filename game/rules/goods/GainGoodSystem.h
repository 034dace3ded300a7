#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class StorehouseSystem;

/// The action of gaining goods. The player takes all of them, or as many as fit into his storehouse.
class GainGoodSystem : public ActionSystem<GainGoodE, GainGoodA> {
public:
  Entity CreateGainGoodExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                PersonalityType personalitySource, bool canUndo);
  Entity CreateGainGoodExpected(int32_t playerId, const GoodTypeWithQuantity& good, PersonalityType personalitySource);

  std::vector<GoodTypeWithQuantity> GetGoodsListFromExpected(Entity entity) const;
  /// Whether the player has room for one of each kind of these goods, or no room at all. He may still have a choice:
  /// only IsGainGoodsAutomatic tells whether he has none.
  bool IsGainGoodActionAutomatic(int32_t playerId, const GoodsArray& goodsToTake) const;
  /// Adds a good to a GainGoodE action that the player hasn't answered yet. Goods of the same type are joined.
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
