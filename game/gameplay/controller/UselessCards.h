#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Tells whoever would play a card with these personalities in vain now why it would do nothing. Empty if it does
/// something, or can be played as somebody else, too: that leaves a choice.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);
/// Tells him, if there is a reason.
bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card);

/// What he should know before he plays it: the same, or which part of a card that can be played would do nothing.
std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);

}  // namespace game
