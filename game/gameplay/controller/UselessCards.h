#pragma once

#include <string>

#include "game/rules/model/Enumerations.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Whoever plays such a card now may have to choose where there is nothing to choose from. This is the key of the text
/// that tells him so, and empty if the card does something.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, PersonalityType personality);

}  // namespace game
