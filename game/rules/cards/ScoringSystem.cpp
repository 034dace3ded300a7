#include "game/rules/cards/ScoringSystem.h"

namespace game {

void ScoringSystem::MakeCachedScoringDirty() {}

}  // namespace game
