#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Simulates a person who plays for the first time: plays the first useful card, builds in the nearest affordable
/// cities, and plans nothing.
class Beginner {
public:
  /// The answers that a beginner would try now, best first. Some may be illegal. Empty for decisions that this class
  /// doesn't know.
  std::vector<ActionInfo> FindAnswers(const ReadableGame& game, int32_t playerId);

private:
  /// The cards to play in this turn, best first.
  std::vector<PersonalityType> cards;
};

}  // namespace game
