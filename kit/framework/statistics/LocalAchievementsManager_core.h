#pragma once

#include "kit/framework/statistics/Interfaces.h"

namespace game {

/// Unlocks achievements: for what an action was, and for the values that statistics reach.
class LocalAchievementsManager_core : public IStatsReceiver_core, public IAchievementUnlocker_core {
public:
  /// Whatever is missing is passed over, the storage excepted.
  LocalAchievementsManager_core(IAchievementsChecker_core* achievementsChecker,
                                IAchievementsChecker_core* achievementGetter, IAchievementStorage_core& storage,
                                const IAchievementsRelatedToStatsManager_core* achievementsRelatedToStatsManager)
      : achievementsChecker(achievementsChecker),
        achievementGetter(achievementGetter),
        achievementStorage(storage),
        achievementsRelatedToStatsManager(achievementsRelatedToStatsManager) {}

  virtual void AddComponents(const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement,
                             int32_t localPlayerId);
  /// For an action that can't be undone, with all that came since the last such action.
  virtual void UnlockAchievementsBasedOnComponentsInGameModel(const GameModel_core& gameModel,
                                                              const TimelineElement_core& doneTimelineElement,
                                                              int32_t localPlayerId);
  void ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) override;
  void UnlockAchievement(int32_t achievementId) override { unlock({achievementId}); }
  bool IsAchievementUnlocked(int32_t achievementId) const;

private:
  /// Those that are still locked. All are stored before the first one is announced.
  void unlock(const std::vector<int32_t>& achievementIds);

  IAchievementsChecker_core* achievementsChecker;
  IAchievementsChecker_core* achievementGetter;
  IAchievementStorage_core& achievementStorage;
  const IAchievementsRelatedToStatsManager_core* achievementsRelatedToStatsManager;
};

}  // namespace game
