#pragma once

#include <string>
#include <vector>

#include "game/rules/maps/BoardFile.h"

namespace game {

/// Checks a board file against all demands of the rules, the AI, the tutorial and the views. Returns a sentence for
/// each breach.
std::vector<std::string> BreachesOf(const BoardFile& board);

}  // namespace game
