#pragma once

#include <map>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The bonus food marker, which adds food to the production of its province, and the ring of provinces through which it
/// moves.
class BonusFoodProvinceSystem : public engine::System {
public:
  /// Moves the marker to the next province of the ring. Returns false, and changes nothing, if the board has no such
  /// province.
  bool MoveBonusFoodToNextProvince(Entity requester, bool addResult);
  Entity GetActualBonusFoodProvince() const;
  Entity GetPreviousBonusFoodProvince() const;

private:
  /// The provinces by their position in the ring.
  std::map<int32_t, Entity> ring() const;
  Entity neighbour(int32_t step) const;
};

}  // namespace game
