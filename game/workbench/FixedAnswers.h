#pragma once

#include <optional>

#include "game/ai/conversion/AITurn.h"

namespace game {

/// Answers the expected decision by a fixed choice, such as the first entry of a list. Returns the status of the
/// answer, which the rules may refuse, or nullopt if there is no choice for this decision.
std::optional<ActionStatus> AnswerFixedly(ai::AITurn& turn);

}  // namespace game
