#include "game/gameplay/scoring/AddScoring.h"

namespace game {

void AddScoring(engine::Node& /*parent*/) {}

}  // namespace game
