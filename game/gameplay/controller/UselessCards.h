#pragma once

#include <string>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Tells whoever would play such a card in vain now why it would do nothing. Empty if it does something.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, PersonalityType personality);

/// What he should know before he plays it: the same, or which part of a card that can be played would do nothing.
std::string WarningBefore(const ReadableGame& model, int32_t playerId, PersonalityType personality);

}  // namespace game
