#pragma once

#include <optional>

#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameplayController;
class ReadableGame;
struct ActionInfo;

// Functions that find the answers that need no choice, and those that can't be undone. With an answer, a player reacts
// to an expected action, by which the rules ask him for a decision.

/// Makes the next decision of the player, or of the game itself, if there is nothing to choose. Returns the result of
/// the move, or nullopt if no move was made.
std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(const ReadableGame& model, int32_t playerId,
                                                          GameplayController& controller);
/// Whether the player had no choice about this answer. Call it before the answer is applied to the game.
bool IsAnAutomaticAction(const ReadableGame& model, const ActionInfo& answer);
bool IsPayGoodsExpectedAutomatic(const ReadableGame& model, Entity expected);
/// Whether this answer can't be undone. Call it before the answer is applied to the game.
bool ShouldActionBeMarkedAsCantUndo(const ReadableGame& model, const ActionInfo& answer);

}  // namespace game
