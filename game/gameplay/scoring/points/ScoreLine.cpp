#include "game/gameplay/scoring/points/ScoreLine.h"

#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/ScoredSide.h"

namespace game {

std::vector<ScoreLine> LinesOf(const PlayerScoringData& scoring) {
  std::vector<ScoreLine> lines;
  const auto add = [&](const ScoringDataBase& god, GoodType good, int32_t counted) {
    if (god.CardsCount < 1) return;
    lines.push_back(
        {god.ScoringType(), good, god.CardsCount, counted, god.GetScoringMultiplier(), god.GetTotalPoints()});
  };
  for (auto god = ScoringType::Vesta; god <= ScoringType::Venus; god = static_cast<ScoringType>(int(god) + 1)) {
    if (god != ScoringType::Minerva) {
      add(*scoring.GetScoreOfType(god), GoodType::NONE, CountedBy(god, scoring));
      continue;
    }
    for (const auto& good : scoring.MinervaScoringData.MinevraScorings) add(good, good.GoodType, good.CitiesCount);
  }
  for (const auto source : {ScoringType::Tolvarine, ScoringType::ForumTiles, ScoringType::TradingPost}) {
    if (const int32_t points = PointsOf(scoring, source); points > 0)
      lines.push_back({.Source = source, .Points = points});
  }
  return lines;
}

}  // namespace game
