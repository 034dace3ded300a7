#pragma once

#include <string>
#include <vector>

#include "game/rules/maps/BoardFile.h"

namespace game {

/// What the rules, the AI, the tutorial and the views ask of a board and this one breaks, each in one sentence.
std::vector<std::string> BreachesOf(const BoardFile& board);

}  // namespace game
