#pragma once

#include <string>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Explains why a card with these personalities can't be played now: a specialist without a city that gives his good,
/// or a Magister without a card that he could repeat. Empty if the card can be played.
std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card);
/// Tells the player in a pop-up why the card can't be played now, and returns true. If it can be played, only returns
/// false.
bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card);

}  // namespace game
