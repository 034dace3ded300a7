#pragma once

#include <string>
#include <vector>

#include "game/rules/model/ReadableGame.h"

namespace game {

/// Checks whether a legal move of an AI player is foolish. Returns a text for each rule of thumb that it breaks.
/// `gameModel` is the game before the move.
std::vector<std::string> TestAIMove(const ReadableGame& gameModel, const MoveInfo& move);

}  // namespace game
