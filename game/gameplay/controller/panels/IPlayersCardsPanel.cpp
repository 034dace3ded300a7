#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"

namespace game {

IPlayersCardsPanel::~IPlayersCardsPanel() = default;

}  // namespace game
