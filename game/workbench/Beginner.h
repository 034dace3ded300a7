#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Stands in for a person who plays for the first time: he plays the first card that is of use, builds in the nearest
/// cities that he can pay, and plans nothing.
class Beginner {
public:
  /// What he wants to answer now, best first. Not all of it is legal, and where he has no opinion there is nothing.
  std::vector<ActionInfo> Wishes(const ReadableGame& game, int32_t playerId);

private:
  /// What he would play in this turn, best first.
  std::vector<PersonalityType> cards;
};

}  // namespace game
