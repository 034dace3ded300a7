#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Explains why it would have no effect to play a card with these personalities now. Empty if it would have one, or if
/// the card has several personalities to choose from.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);
/// Explains why it would have no effect if the player's Diplomat copied this card. Empty if it would have one. `last`
/// is the card that the player has played before the Diplomat.
std::string WhyNotCopied(const ReadableGame& model, int32_t playerId, Entity card, Entity last);
/// If the card would have no effect now, tells the player why. Returns false if the card has an effect.
bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card);

/// The warning that is shown before the player plays the card: that it would have no effect, or only a part of it.
/// Empty if there is nothing to warn about.
std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);

}  // namespace game
