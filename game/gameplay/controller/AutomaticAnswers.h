#pragma once

#include <optional>

#include "engine/world/ComponentType.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameplayController;
class ReadableGame;

// What needs no choice, and what cannot be taken back. For turns that players take at the same time, see
// IsParallelActionAutomatic.

/// Answers what is expected of the player, or of the game itself, if there is only one answer. None if it did not.
std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(const ReadableGame& model, int32_t playerId,
                                                          GameplayController& controller);
bool IsAnAutomaticAction(const ReadableGame& model, Entity expected, int32_t playerId);
bool IsGainGoodsAutomatic(const ReadableGame& model, Entity expected);
bool IsPayGoodsExpectedAutomatic(const ReadableGame& model, Entity expected);
/// The type is that of the answer's component; none where the answer is only a list.
bool ShouldActionBeMarkedAsCantUndo(const ReadableGame& model, Entity expected, engine::ComponentType performed);

}  // namespace game
