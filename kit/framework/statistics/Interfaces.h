#pragma once

#include "engine/events/Event.h"
#include "kit/framework/statistics/Records.h"

// The interfaces of statistics and achievements, whose objects a game connects. Each object must outlive those to which
// it is passed.

namespace game {

class GameModel_core;
class TimelineElement_core;

/// Finds the achievements that a done action unlocks. The game implements this. The achievements are then stored with
/// the action, from where SavedAchievementsInTimelineGetter_core reads them.
class IAchievementsChecker_core {
public:
  virtual ~IAchievementsChecker_core() = default;
  virtual std::vector<AchievementUnlocked_core> GetUnlockedAchievements(const GameModel_core& gameModel,
                                                                        const TimelineElement_core& doneTimelineElement,
                                                                        int32_t localPlayerId) = 0;
};

class IStatsChecker_core {
public:
  virtual ~IStatsChecker_core() = default;
  virtual std::vector<StatChange_core> GetStatsChanges(const GameModel_core& gameModel,
                                                       const TimelineElement_core& doneTimelineElement,
                                                       int32_t localPlayerId) = 0;
};

class IAchievementStorage_core {
public:
  virtual ~IAchievementStorage_core() = default;
  virtual AchievementState_core GetAchievementState(int32_t achievementId) const = 0;
  virtual void SetAchievementState(const AchievementState_core& state) = 0;
};

class IStatsStorage_core {
public:
  virtual ~IStatsStorage_core() = default;
  virtual float GetStatValue(int32_t statId) const = 0;
  virtual void SaveStatValue(int32_t statId, float statValue) = 0;
};

class IStatsReceiver_core {
public:
  virtual ~IStatsReceiver_core() = default;
  virtual void ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) = 0;
};

class IAchievementUnlocker_core {
public:
  virtual ~IAchievementUnlocker_core() = default;
  engine::Event<void(const AchievementState_core&)> OnAchievementUnlocked;
  virtual void UnlockAchievement(int32_t achievementId) = 0;
};

/// Knows which achievements the value of a statistic unlocks.
class IAchievementsRelatedToStatsManager_core {
public:
  virtual ~IAchievementsRelatedToStatsManager_core() = default;
  virtual std::vector<int32_t> GetAchievementsRelatedToStat(int32_t statId) const = 0;
  virtual bool ShouldAchievementBeUnlocked(int32_t achievementId, float statValue) const = 0;
};

/// A statistic that depends on other statistics.
class IStatisticDependentOnOtherStatsistics_core {  // Misspelt: IStatisticDependentOnOtherStatistics_core.
public:
  virtual ~IStatisticDependentOnOtherStatsistics_core() = default;
  virtual std::vector<int32_t> GetDependencies() const = 0;
  /// By how much this statistic changes when a statistic on which it depends has changed.
  // Misspelt: GetStatisticValueChange.
  virtual float GetStaisticValueChange(float currentBaseStatValue, float baseStatValueChange) const = 0;
};

class IStatsDependentOnOtherStatsManager_core {
public:
  virtual ~IStatsDependentOnOtherStatsManager_core() = default;
  virtual std::vector<int32_t> GetStatsDependentOnStat(int32_t statId) const = 0;
  // Misspelt: GetDependentStatChanges.
  virtual std::vector<StatChange_core> GetDependendendStatChanges(const StatChange_core& statChange,
                                                                  const StatValue_core& statValue) const = 0;
};

}  // namespace game
