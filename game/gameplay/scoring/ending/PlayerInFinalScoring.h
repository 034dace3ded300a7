#pragma once

#include "game/rules/cards/ScoredSide.h"

namespace engine {
class Node;
}

namespace game {

/// Heights of the lines of the final scoring, which all columns share.
struct FinalScoringLines {
  float Head = 170;
  float Total = 56;
  float Line = 38;
  float Spacing = 4;
};
constexpr FinalScoringLines FinalLines;

/// A player or a team in the final scoring, as a column: who it is, the total, and what the gods and the bonuses
/// gave, which adds up to it. The better the place, the more it stands out.
void AddPlayerInFinalScoring(engine::Node& columns, const ReadableGame& model, const ScoredSide& side,
                             const std::vector<ScoringType>& bonuses);

}  // namespace game
