#pragma once

#include "game/services/statistics/AchievementsController.h"
#include "game/services/statistics/StatisticsController.h"

namespace game {

/// The achievements of the game, and statistics that unlock some of them. The game itself counts none yet.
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
