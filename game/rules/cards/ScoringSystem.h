#pragma once

#include "engine/world/System.h"

namespace game {

/// The score of every player, god by god.
class ScoringSystem : public engine::System {
public:
  void MakeCachedScoringDirty();
};

}  // namespace game
