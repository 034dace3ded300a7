/*
 * Looks up what follows from a statistic: the achievements it can unlock, and the changes it
 * causes in other statistics. DependentStatsManager_core turns its rules around when it is built,
 * so that a base statistic leads straight to its dependents. It holds the rules as plain pointers,
 * which must stay valid as long as it is used.
 */
#include "kit/framework/statistics/StatisticRules.h"

#include <algorithm>
#include <stdexcept>

namespace game {

namespace {

std::vector<int32_t> listOf(const std::map<int32_t, std::vector<int32_t>>& lists, int32_t id) {
  const auto found = lists.find(id);
  return found == lists.end() ? std::vector<int32_t>() : found->second;
}

}  // namespace

std::vector<int32_t> AchievementsRelatedToStatsManager_core::GetAchievementsRelatedToStat(int32_t statId) const {
  return listOf(achievementsRelatedToStats, statId);
}

bool AchievementsRelatedToStatsManager_core::ShouldAchievementBeUnlocked(int32_t achievementId, float statValue) const {
  const auto threshold = thresholds.find(achievementId);
  // Reaching the threshold is enough: with 10, a value of 10 unlocks and 9.5 doesn't. Without a
  // threshold the answer is no.
  return threshold != thresholds.end() && threshold->second <= statValue;
}

DependentStatsManager_core::DependentStatsManager_core(Logic logic) : dependentStatsLogic(std::move(logic)) {
  for (const auto& [dependent, rule] : dependentStatsLogic) {
    for (const int32_t base : rule->GetDependencies()) {
      // Tested before the link is added, so the links never form a circle and follows comes to an
      // end. If 1 depends on 3, and 2 on 1, a rule that 3 depends on 2 throws, since 3 already
      // leads to 1 and 1 to 2.
      if (follows(base, dependent)) throw std::invalid_argument("a statistic follows from itself");
      statsDependentOnStat[base].push_back(dependent);
    }
  }
}

bool DependentStatsManager_core::follows(int32_t statId, int32_t from) const {
  return statId == from ||
         std::ranges::any_of(listOf(statsDependentOnStat, from), [&](int32_t next) { return follows(statId, next); });
}

std::vector<int32_t> DependentStatsManager_core::GetStatsDependentOnStat(int32_t statId) const {
  return listOf(statsDependentOnStat, statId);
}

std::vector<StatChange_core> DependentStatsManager_core::GetDependendendStatChanges(
    const StatChange_core& statChange, const StatValue_core& statValue) const {
  std::vector<StatChange_core> changes;
  for (const int32_t id : GetStatsDependentOnStat(statChange.statId)) {
    // The lookup can't fail, since the ids in statsDependentOnStat come from the keys of
    // dependentStatsLogic.
    const float change = dependentStatsLogic.at(id)->GetStaisticValueChange(statValue.value, statChange.deltaValue);
    if (change != 0) changes.push_back({id, statChange.ownerId, change});
  }
  return changes;
}

}  // namespace game
