#pragma once

#include <optional>

#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The fixed turns of the AI players in the first three rounds of the tutorial. Returns nothing in other games, in
/// later rounds, or if the rules refuse the fixed turn.
std::optional<MoveInfo> GetTutorialMove(const ReadableGame& gameModel, int32_t playerId);

}  // namespace game::ai
