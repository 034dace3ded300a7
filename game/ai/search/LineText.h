#pragma once

#include <string>

#include "game/ai/search/AIVertex.h"
#include "game/ai/state/AISearchPosition.h"

namespace game::ai {

/// The best line after a node as text, move by move. `position` must be the position at the end of this line, because
/// the trades are read from its players' stores.
std::string getInfoFromRoot(const AIVertex& root, const AISearchPosition& position);

}  // namespace game::ai
