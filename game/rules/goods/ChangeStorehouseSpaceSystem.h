#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

class CurrentActionSystem;
class StorehouseSystem;

/// The action that changes the size of a storehouse.
class ChangeStorehouseSpaceSystem : public ActionSystem<ChangeStorehouseSpaceE, ChangeStorehouseSpaceA> {
public:
  Entity CreateChangeStorehouseSpaceEntity(int32_t playerId, int32_t changeBy);

protected:
  void OnCreate() override;
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  Entity storehouseOf(Entity action) const;

  CurrentActionSystem* currentActionSystem = nullptr;
  StorehouseSystem* storehouseSystem = nullptr;
};

}  // namespace game
