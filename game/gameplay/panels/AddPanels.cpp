#include "game/gameplay/panels/AddPanels.h"

#include "game/gameplay/panels/player/AddCurrentPlayerPanel.h"

namespace game {

void AddPanels(engine::Node& parent) {
  AddCurrentPlayerPanel(parent);
}

}  // namespace game
