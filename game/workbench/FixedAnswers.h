#pragma once

#include <optional>

#include "game/ai/conversion/AITurn.h"

namespace game {

/// The place in the card bank from which AnswerFixedly buys.
inline constexpr int32_t BoughtSlot = 1;

/// Answers the expected decision by a fixed choice, such as the first entry of a list. Returns the status of the
/// answer, which the rules may refuse, or nullopt if there is no choice for this decision.
std::optional<ActionStatus> AnswerFixedly(ai::AITurn& turn);

}  // namespace game
