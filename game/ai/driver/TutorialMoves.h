#pragma once

#include <optional>

#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The turns that the AI players of the tutorial make in its first three rounds, the same in every tutorial. Nothing in
/// any other game, later, or where the script cannot be played.
std::optional<MoveInfo> GetTutorialMove(const ReadableGame& gameModel, int32_t playerId);

}  // namespace game::ai
