/*
 * Connects the statistics with the achievements they unlock. When a statistic changes, its
 * controller raises an event with the key, and this class compares the new value with the
 * threshold of each achievement that names the statistic.
 */
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"

#include <fmt/format.h>

namespace game {

namespace {

constexpr int32_t AchievementsCount = 24;

/// The achievements, whose keys are "A_01" to "A_24".
std::vector<Achievement> achievementsOfTheGame() {
  std::vector<Achievement> achievements;
  // The remaining members keep their defaults. The empty StatKeyName means that no statistic
  // unlocks these achievements.
  for (int32_t id = 1; id <= AchievementsCount; ++id) achievements.push_back({id, fmt::format("A_{:02}", id)});
  return achievements;
}

}  // namespace

PlayerStatisticsAndAchievementsManager& PlayerStatisticsAndAchievementsManager::Instance() {
  static PlayerStatisticsAndAchievementsManager instance(achievementsOfTheGame(), {});
  return instance;
}

PlayerStatisticsAndAchievementsManager::PlayerStatisticsAndAchievementsManager(std::vector<Achievement> achievements,
                                                                               std::vector<Statistic> statistics)
    : AchievementsController(std::move(achievements)), StatisticsController(std::move(statistics)) {
  // The callback holds this object's address. The subscription is declared after both controllers,
  // so it is destroyed before them.
  statisticChanges = StatisticsController.OnStatValueChanged.Subscribe(
      [this](const std::string& statKeyName) { unlockWhatStatisticsReach(statKeyName); });
}

// With a threshold of 10, the step from 9 to 10 unlocks the achievement. Further increases get
// here too, but unlocking again returns false and raises no event.
void PlayerStatisticsAndAchievementsManager::unlockWhatStatisticsReach(const std::string& statKeyName) {
  for (const auto* achievement : AchievementsController.GetAchievementsBasedOnStatName(statKeyName)) {
    if (StatisticsController.HasStatReachedCertainValue(statKeyName, achievement->UpperStatTreshold,
                                                        EvaluatingCondition::EqualOrHigher)) {
      AchievementsController.UnlockAchievementWithKeyName(achievement->KeyName);
    }
  }
}

}  // namespace game
