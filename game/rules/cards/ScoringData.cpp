/*
 * Works out points from the counts stored in the scoring structs. The total runs through the table
 * of sources, whose functions call back into the virtual GetTotalPoints of the gods, so a new row
 * in the table enters the total by itself.
 */
#include "game/rules/cards/ScoringData.h"

#include <algorithm>
#include <stdexcept>

#include "game/rules/cards/PointSources.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"

namespace game {
namespace {

constexpr int32_t MaxPointsOfAVenusCard = 14;

}  // namespace

int32_t ScoringDataBase::GetScoringMultiplier() const {
  return EnumsLogic::GetScoringMultiplier(ScoringType(), false);
}

int32_t MinervaSingleGoodScoringData::GetScoringMultiplier() const {
  return EnumsLogic::GetScoringMultiplierForMinerva(GoodType);
}

int32_t MinervaScoringData::GetScoringMultiplier() const {
  // GetTotalPoints is overridden for Minerva, so the inherited product, which would land here,
  // isn't used.
  throw std::logic_error("Minerva has a multiplier for each good");
}

int32_t MinervaScoringData::GetTotalPoints() const {
  int32_t points = 0;
  for (const auto& good : MinevraScorings) points += good.GetTotalPoints();
  return points;
}

int32_t VenusScoringData::GetScoringMultiplier() const {
  return EnumsLogic::GetScoringMultiplierForVenus(TeamPlay);
}

int32_t VenusScoringData::GetTotalPoints() const {
  const int32_t pointsOfACard = ProvincesCount * GetScoringMultiplier();
  // The cap applies to one card before multiplying: with a multiplier of 2, 8 provinces give 16,
  // cut to 14 outside team play, so two cards bring 28.
  return CardsCount * std::min(pointsOfACard, TeamPlay ? allProvincesCount : MaxPointsOfAVenusCard);
}

int32_t PlayerScoringData::GetTolvarineCardScore() const {
  return HasTolvarineCard() ? LogicConsts::TolvarineCardPoints : 0;
}

int32_t PlayerScoringData::GetToalScore() const {
  int32_t score = 0;
  for (const auto& source : PointSources()) score += source.PointsOf(*this);
  return score;
}

const ScoringDataBase* PlayerScoringData::GetScoreOfType(ScoringType scoringType) const {
  const auto* source = FindPointSource(scoringType);
  // Forum tiles, trading posts and Tolvarine have a row but no GodOf, hence the second test.
  return source && source->GodOf ? source->GodOf(*this) : nullptr;
}

}  // namespace game
