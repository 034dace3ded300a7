#pragma once

#include "kit/framework/statistics/Interfaces.h"

namespace game {

/// Unlocks achievements for actions and for the values of statistics.
class LocalAchievementsManager_core : public IStatsReceiver_core, public IAchievementUnlocker_core {
public:
  /// All pointers may be null. The work that needs a missing object is left out.
  LocalAchievementsManager_core(IAchievementsChecker_core* achievementsChecker,
                                IAchievementsChecker_core* achievementGetter, IAchievementStorage_core& storage,
                                const IAchievementsRelatedToStatsManager_core* achievementsRelatedToStatsManager)
      : achievementsChecker(achievementsChecker),
        achievementGetter(achievementGetter),
        achievementStorage(storage),
        achievementsRelatedToStatsManager(achievementsRelatedToStatsManager) {}

  virtual void AddComponents(const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement,
                             int32_t localPlayerId);
  /// Unlocks the achievements of an action that can't be undone, and those of the actions right before it that could
  /// still be undone. To be called after each action that can't be undone.
  virtual void UnlockAchievementsBasedOnComponentsInGameModel(const GameModel_core& gameModel,
                                                              const TimelineElement_core& doneTimelineElement,
                                                              int32_t localPlayerId);
  void ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) override;
  void UnlockAchievement(int32_t achievementId) override { unlock({achievementId}); }
  bool IsAchievementUnlocked(int32_t achievementId) const;

private:
  /// Unlocks the achievements that are still locked. All are stored before OnAchievementUnlocked is raised for the
  /// first one.
  void unlock(const std::vector<int32_t>& achievementIds);

  IAchievementsChecker_core* achievementsChecker;
  IAchievementsChecker_core* achievementGetter;
  IAchievementStorage_core& achievementStorage;
  const IAchievementsRelatedToStatsManager_core* achievementsRelatedToStatsManager;
};

}  // namespace game
