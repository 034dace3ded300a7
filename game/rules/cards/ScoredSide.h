#pragma once

#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace game {

class ReadableGame;

/// The order of the lines in a scoring table.
enum class SwitchSortType : int32_t { Invalid, Points, Players, TeamPoints, Teams };

/// A line of a scoring table: a player, or the partners of a team.
struct ScoredSide {
  /// The player, or the partners of the team, sorted by their points from the best on.
  std::vector<PlayerScoringData> Players;
  int32_t Points = 0;
  /// The place in the ranking, from 1; 0 for none.
  int32_t Place = 0;

  bool Has(int32_t playerId) const;
};

/// The points from one source, or from all sources together if `source` is ScoringType::Summary.
int32_t PointsOf(const PlayerScoringData& scoring, ScoringType source);
int32_t PointsOf(const ScoredSide& side, ScoringType source);

/// The result of the game, the best player or team first. Places are never shared. Between players with equal points,
/// the one who is nearer to the title of Praefectus Magnus wins; between teams, the one whose colours come first in
/// GroupColor.
std::vector<ScoredSide> RankSides(const ReadableGame& model);
/// The lines of a scoring table for one source. Sides with equal points share a place; while no side has points, there
/// are no places. The orders Players and Teams begin with the side of the player `viewer`.
std::vector<ScoredSide> SidesOf(const ReadableGame& model, ScoringType source, SwitchSortType order, int32_t viewer);

}  // namespace game
