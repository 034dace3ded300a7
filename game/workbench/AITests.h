#pragma once

#include <string>
#include <vector>

#include "game/rules/model/ReadableGame.h"

namespace game {

/// The rules of thumb that a move breaks though the rules of the game allow it. The game is the one before the move.
std::vector<std::string> TestAIMove(const ReadableGame& gameModel, const MoveInfo& move);

}  // namespace game
