#pragma once

#include "engine/scene/Node.h"
#include "game/learning/rulebook/RulebookCategory.h"

namespace game {

/// Adds what the rulebook shows of the game itself: signs of the board, cards and their prices as the rules say them.
/// False where the category names none of it.
bool AddRulebookPiece(engine::Node& parent, const RulebookCategory& category);

}  // namespace game
