#pragma once

#include <span>

#include "game/ai/state/AICardsHelper.h"
#include "game/ai/valuation/AIHeurisitcValues.h"

namespace game::ai {

/// Rates a player's cards together, by the personalities on them.
class TolvarineCardHeuristic {
public:
  TolvarineCardHeuristic(const AICardsHelper& cards, const AIPlayerState& player);

  void Add(const AICard& card);
  int32_t CalculateHeuristic(const AIHeurisitcValues& values) const;

private:
  int32_t countOf(PersonalityType personality) const { return personalityCounter[static_cast<size_t>(personality)]; }

  std::array<int32_t, AIPlayerState::PersonalitiesCount> personalityCounter{};
  int32_t cardsCount = 0;
};

/// The value that a personality adds by its position in a line of moves, in thousandths of a victory point.
/// reversedDeepLevel is 0 for the first move.
int32_t GetDeepValue(PersonalityType selectedPersona, int32_t reversedDeepLevel);
/// The value that a Diplomat adds by the personality that he copies, in thousandths of a victory point. It is negative
/// for weaker personalities.
int32_t GetDiplomatPenalty(PersonalityType selectedPersona);

}  // namespace game::ai
