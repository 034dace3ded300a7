#pragma once

#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace game {

/// A line in the list of a player's points: what one source gives him now.
struct ScoreLine {
  ScoringType Source = ScoringType::NoType;
  /// The good, if the source is a card of Minerva.
  game::GoodType GoodType = game::GoodType::NONE;
  /// The factors that lead to the points. All are 0 for sources without cards.
  int32_t Cards = 0;
  int32_t Counted = 0;
  int32_t Multiplier = 0;
  int32_t Points = 0;

  bool IsSameAs(const ScoreLine& other) const { return Source == other.Source && GoodType == other.GoodType; }
};

/// Returns the lines of a player's list: one for each god for whom he has cards, for Minerva one for each good, and one
/// for each other source that gives him points.
std::vector<ScoreLine> LinesOf(const PlayerScoringData& scoring);

}  // namespace game
