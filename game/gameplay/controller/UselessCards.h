#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Explains why playing a card with these personalities would do nothing now. Empty if it would do something, or if the
/// card has several personalities to choose from.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);
/// Explains why a Diplomat who copied this card would do nothing. Empty if he would do something. `last` is the card
/// that the player played before the Diplomat.
std::string WhyNotCopied(const ReadableGame& model, Entity card, Entity last);
/// Shows the player the text of WhyUseless. Returns false if there is none.
bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card);

/// The warning to show before the card is played: the text of WhyUseless, or a note if only a part of the card's effect
/// is possible.
std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);

}  // namespace game
