#include "game/gameplay/animations/AddAnimations.h"

namespace game {

void AddAnimations(engine::Node& /*parent*/) {}

}  // namespace game
