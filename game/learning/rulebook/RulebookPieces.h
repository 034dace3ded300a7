#pragma once

#include "engine/scene/Node.h"
#include "game/learning/rulebook/RulebookCategory.h"

namespace game {

/// Adds a piece of the game that a rule shows: signs of the board, for example, or cards with the prices that the rules
/// give. Returns false if the category doesn't name one.
bool AddRulebookPiece(engine::Node& parent, const RulebookCategory& category);

}  // namespace game
