#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Explains why a card with these personalities would have no effect now. Empty if the card would have an effect, or if
/// the player can choose between several personalities.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);
/// Explains why the player's Diplomat would have no effect if he copied this card. Empty if he would have an effect.
/// `last` is the card that the player has played before the Diplomat.
std::string WhyNotCopied(const ReadableGame& model, int32_t playerId, Entity card, Entity last);
/// Tells the player why the card would have no effect now, and returns true. If the card has an effect, only returns
/// false.
bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card);

/// The warning that is shown before the player plays the card: that it would have no effect, or only a part of it.
/// Empty if there is nothing to warn about.
std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);

}  // namespace game
