#include "game/gameplay/panels/AddPanels.h"

namespace game {

void AddPanels(engine::Node& /*parent*/) {}

}  // namespace game
