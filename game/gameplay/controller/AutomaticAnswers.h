#pragma once

#include <optional>

#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameplayController;
class ReadableGame;
struct ActionInfo;

// What needs no choice, and what cannot be taken back. For turns that players take at the same time, see
// IsParallelActionAutomatic.

/// Answers what is expected of the player, or of the game itself, if there is only one answer. None if it did not.
std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(const ReadableGame& model, int32_t playerId,
                                                          GameplayController& controller);
/// Whether the answer that is about to be made leaves its player no choice.
bool IsAnAutomaticAction(const ReadableGame& model, const ActionInfo& answer);
bool IsGainGoodsAutomatic(const ReadableGame& model, Entity expected);
bool IsPayGoodsExpectedAutomatic(const ReadableGame& model, Entity expected);
/// Whether the answer that is about to be made has to stay.
bool ShouldActionBeMarkedAsCantUndo(const ReadableGame& model, const ActionInfo& answer);

}  // namespace game
