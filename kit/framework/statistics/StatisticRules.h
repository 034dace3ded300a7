#pragma once

#include <map>

#include "kit/framework/statistics/Interfaces.h"

// The rules for achievements and for other statistics that depend on the value of a statistic.

namespace game {

/// Tells which achievements a statistic unlocks: each has a threshold that the statistic must reach.
class AchievementsRelatedToStatsManager_core : public IAchievementsRelatedToStatsManager_core {
public:
  AchievementsRelatedToStatsManager_core(std::map<int32_t, std::vector<int32_t>> achievementsRelatedToStats,
                                         std::map<int32_t, float> thresholds)
      : achievementsRelatedToStats(std::move(achievementsRelatedToStats)), thresholds(std::move(thresholds)) {}

  std::vector<int32_t> GetAchievementsRelatedToStat(int32_t statId) const override;
  bool ShouldAchievementBeUnlocked(int32_t achievementId, float statValue) const override;

private:
  std::map<int32_t, std::vector<int32_t>> achievementsRelatedToStats;
  std::map<int32_t, float> thresholds;
};

class DependentStatsManager_core : public IStatsDependentOnOtherStatsManager_core {
public:
  using Logic = std::map<int32_t, const IStatisticDependentOnOtherStatsistics_core*>;
  /// `dependentStatsLogic` holds the rules by the ids of the dependent statistics. Throws if a statistic would depend
  /// on itself.
  explicit DependentStatsManager_core(Logic dependentStatsLogic);

  std::vector<int32_t> GetStatsDependentOnStat(int32_t statId) const override;
  std::vector<StatChange_core> GetDependendendStatChanges(const StatChange_core& statChange,
                                                          const StatValue_core& statValue) const override;

private:
  bool follows(int32_t statId, int32_t from) const;

  std::map<int32_t, std::vector<int32_t>> statsDependentOnStat;
  Logic dependentStatsLogic;
};

}  // namespace game
