#pragma once

#include <optional>

#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameplayController;
class ReadableGame;
struct ActionInfo;

// Answers that need no choice, and answers that can't be undone. For turns that players take at the same time, see
// IsParallelActionAutomatic.

/// Answers what is expected of the player, or of the game itself, if there is only one answer. Returns nothing if no
/// such answer was given.
std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(const ReadableGame& model, int32_t playerId,
                                                          GameplayController& controller);
/// Whether the player has no choice about this answer. Call it before the answer is made.
bool IsAnAutomaticAction(const ReadableGame& model, const ActionInfo& answer);
bool IsPayGoodsExpectedAutomatic(const ReadableGame& model, Entity expected);
/// Whether this answer can't be undone. Call it before the answer is made.
bool ShouldActionBeMarkedAsCantUndo(const ReadableGame& model, const ActionInfo& answer);

}  // namespace game
