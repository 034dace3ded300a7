#include "game/gameplay/cards/AddCards.h"

namespace game {

void AddCards(engine::Node& /*parent*/) {}

}  // namespace game
