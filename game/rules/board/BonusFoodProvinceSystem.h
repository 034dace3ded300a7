#pragma once

#include <map>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The marker that adds food to a harvest, and the ring of provinces that it goes round.
class BonusFoodProvinceSystem : public engine::System {
public:
  /// False, and no change, where there is no next province.
  bool MoveBonusFoodToNextProvince(Entity requester, bool addResult);
  Entity GetActualBonusFoodProvince() const;
  Entity GetPreviousBonusFoodProvince() const;

private:
  /// By their places in the ring.
  std::map<int32_t, Entity> ring() const;
  Entity neighbour(int32_t step) const;
};

}  // namespace game
