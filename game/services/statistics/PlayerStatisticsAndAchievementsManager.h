#pragma once

#include "game/services/statistics/AchievementsController.h"
#include "game/services/statistics/StatisticsController.h"

namespace game {

/// The achievements, and the statistics that unlock some of them. This game has no such statistics yet.
class PlayerStatisticsAndAchievementsManager {
public:
  PlayerStatisticsAndAchievementsManager(std::vector<Achievement> achievements, std::vector<Statistic> statistics);
  static PlayerStatisticsAndAchievementsManager& Instance();

  game::AchievementsController AchievementsController;
  game::StatisticsController StatisticsController;

private:
  void unlockWhatStatisticsReach(const std::string& statKeyName);

  engine::Subscription statisticChanges;
};

}  // namespace game
