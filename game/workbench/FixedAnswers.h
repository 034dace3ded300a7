#pragma once

#include <optional>

#include "game/ai/conversion/AITurn.h"

namespace game {

/// Answers what is expected with a choice that never changes: the first of a list, one of a good, food. The rules may
/// refuse it. Nothing where there is no such choice.
std::optional<ActionStatus> AnswerFixedly(ai::AITurn& turn);

}  // namespace game
