#pragma once

#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace game {

class ReadableGame;

/// Who comes first in a scoring table.
enum class SwitchSortType : int32_t { Invalid, Points, Players, TeamPoints, Teams };

/// A player, or the partners of a team, as a scoring table has them.
struct ScoredSide {
  /// The better one of partners is first.
  std::vector<PlayerScoringData> Players;
  int32_t Points = 0;
  /// From 1; 0 for none.
  int32_t Place = 0;

  bool Has(int32_t playerId) const;
};

/// What a player gets from one source, or from all with Summary.
int32_t PointsOf(const PlayerScoringData& scoring, ScoringType source);
int32_t PointsOf(const ScoredSide& side, ScoringType source);

/// The result of the game: the best player comes first, or in team play the best team. Places are never shared: of two
/// equal players the one who is nearer to the title of Praefectus Magnus comes first, of two equal teams the one with
/// the earlier colours.
std::vector<ScoredSide> RankSides(const ReadableGame& model);
/// The lines of a scoring table. Whoever gets equally many points from one source shares a place there, and nobody has
/// one while nobody has points. The sorting of Players and Teams begins with the side of the viewing player.
std::vector<ScoredSide> SidesOf(const ReadableGame& model, ScoringType source, SwitchSortType order, int32_t viewer);

}  // namespace game
