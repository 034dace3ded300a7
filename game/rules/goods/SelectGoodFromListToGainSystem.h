#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The action of choosing one of several goods to gain. The chosen good is gained by itself, or joins another gain of
/// goods that is still expected (GainGoodE).
class SelectGoodFromListToGainSystem : public ActionSystem<SelectGoodFromListToGainE, SelectGoodFromListToGainA> {
public:
  Entity CreateNewSelectGoodFromListEntity(int32_t playerId, const std::vector<GoodType>& goods, Entity refferedEntity,
                                           PersonalityType personalitySource);
  Entity CreateNewSelectGoodFromListEntity(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                           Entity refferedEntity, PersonalityType personalitySource);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  int32_t quantityOf(Entity action, GoodType good) const;
  void setCoinsOfProvince(Entity action, GoodType good);
};

}  // namespace game
