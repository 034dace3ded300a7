#include "game/ai/valuation/TolvarineCardHeuristic.h"

#include <algorithm>

namespace game::ai {

using enum PersonalityType;

TolvarineCardHeuristic::TolvarineCardHeuristic(const AICardsHelper& cards, const AIPlayerState& player) {
  for (const int32_t card : player.cardsOnHand) Add(cards[card]);
  for (const int32_t card : player.cardsOnDiscard) Add(cards[card]);
}

void TolvarineCardHeuristic::Add(const AICard& card) {
  ++cardsCount;
  for (const PersonalityType personality : card.personalities) ++personalityCounter[static_cast<size_t>(personality)];
}

int32_t TolvarineCardHeuristic::CalculateHeuristic(const AIHeurisitcValues& values) const {
  int32_t value = cardsCount * AIHeurisitcValues::HEUR_CARD;
  for (size_t personality = 0; personality < personalityCounter.size(); ++personality) {
    value += values.personalityHeuristic[personality] * personalityCounter[personality];
  }
  if (countOf(Architect) >= 2) value += values.DOUBLE_ARCHITECT_PREMIUM;
  if (countOf(Consul) >= 1) value += values.FIRST_CONSUL_PREMIUM;
  for (const PersonalityType specialist : {Mason, Farmer, Smith, Vintner, Weaver}) {
    if (countOf(specialist) == 0) continue;
    value += values.FIRST_SPECIALIST_PREMIUM;
    break;
  }
  return value;
}

int32_t GetDeepValue(PersonalityType selectedPersona, int32_t reversedDeepLevel) {
  constexpr int32_t Depths = 10;
  struct Row {
    PersonalityType Personality;
    int32_t Values[Depths];
  };
  constexpr Row Rows[] = {
      {Tribune, {0, 10, 20, 30, 40, 50, 60, 70, 80, 90}},
      {Architect, {0, -66, -133, -193, -250, -293, -333, -366, -400, -433}},
      {Senator, {0, -50, -100, -145, -187, -220, -250, -275, -300, -325}},
      {Consul, {0, -33, -66, -96, -125, -146, -166, -183, -200, -216}},
  };
  const auto row = std::ranges::find(Rows, selectedPersona, &Row::Personality);
  return row == std::end(Rows) ? 0 : row->Values[std::clamp(reversedDeepLevel, 0, Depths - 1)];
}

int32_t GetDiplomatPenalty(PersonalityType selectedPersona) {
  switch (selectedPersona) {
    case Architect:
    case Senator:
    case Consul:
      return 60;
    case Mercator5:
      return 0;
    default:
      return -101;
  }
}

}  // namespace game::ai
