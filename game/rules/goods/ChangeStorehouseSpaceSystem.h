#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Making a storehouse larger or smaller.
class ChangeStorehouseSpaceSystem : public ActionSystem<ChangeStorehouseSpaceE, ChangeStorehouseSpaceA> {
public:
  Entity CreateChangeStorehouseSpaceEntity(int32_t playerId, int32_t changeBy);
};

}  // namespace game
