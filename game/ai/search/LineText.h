#pragma once

#include <string>

#include "game/ai/search/AIVertex.h"
#include "game/ai/state/AISearchPosition.h"

namespace game::ai {

/// The best line from a node on, move by move. The position is the one after the line: its store knows the trades.
std::string getInfoFromRoot(const AIVertex& root, const AISearchPosition& position);

}  // namespace game::ai
