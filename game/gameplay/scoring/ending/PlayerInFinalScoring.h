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

/// Adds the column of a player or a team to the final scoring: names, total, the points from all gods, and those from
/// each bonus. The better the place, the more the column stands out.
void AddPlayerInFinalScoring(engine::Node& columns, const ReadableGame& model, const ScoredSide& side,
                             const std::vector<ScoringType>& bonuses);

}  // namespace game
