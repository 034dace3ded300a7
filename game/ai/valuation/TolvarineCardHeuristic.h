#pragma once

#include <span>

#include "game/ai/state/AICardsHelper.h"
#include "game/ai/valuation/AIHeurisitcValues.h"

namespace game::ai {

/// The personalities of a player's cards, and what they are worth together.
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

/// What it adds to play a personality as the first, the second ... move of a line.
int32_t GetDeepValue(PersonalityType selectedPersona, int32_t reversedDeepLevel);
/// What the Diplomat adds for the card that he copies.
int32_t GetDiplomatPenalty(PersonalityType selectedPersona);

}  // namespace game::ai
