/*
 * Turns the scoring data of one player into the lines of his list, in the order in which
 * PointSourcesAsCounted() gives the sources. A god with cards gets a line even if it gives 0
 * points, while a source without cards needs more than 0.
 */
#include "game/gameplay/scoring/points/ScoreLine.h"

#include "game/rules/cards/PointSources.h"
#include "game/rules/cards/ScoringData.h"

namespace game {

std::vector<ScoreLine> LinesOf(const PlayerScoringData& scoring) {
  std::vector<ScoreLine> lines;
  const auto add = [&](const ScoringDataBase& god, GoodType good) {
    if (god.CardsCount < 1) return;
    lines.push_back(
        {god.ScoringType(), good, god.CardsCount, god.Counted(), god.GetScoringMultiplier(), god.GetTotalPoints()});
  };
  for (const auto& source : PointSourcesAsCounted()) {
    const auto* god = scoring.GetScoreOfType(source.Type);
    if (source.Type == ScoringType::Minerva) {
      for (const auto& good : scoring.MinervaScoringData.MinevraScorings) add(good, good.GoodType);
    } else if (god) {
      add(*god, GoodType::NONE);
    } else if (const int32_t points = source.PointsOf(scoring); points > 0) {
      // The factors keep their default of 0.
      lines.push_back({.Source = source.Type, .Points = points});
    }
  }
  return lines;
}

}  // namespace game
