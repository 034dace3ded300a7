#pragma once

#include "kit/framework/statistics/Interfaces.h"

// These classes store achievements and statistics in the user's settings, with a hash that other programs can't
// compute.

namespace game {

class SaveDataHandlerAchievementsStorage_core : public IAchievementStorage_core {
public:
  AchievementState_core GetAchievementState(int32_t achievementId) const override;
  /// Stores the achievement as unlocked, also if `state` says otherwise.
  void SetAchievementState(const AchievementState_core& state) override;
};

/// Stores the values of statistics. A value with a wrong hash is read as 0.
class SaveDataHandlerStatsStorage_core : public IStatsStorage_core {
public:
  float GetStatValue(int32_t statId) const override;
  void SaveStatValue(int32_t statId, float statValue) override;
};

}  // namespace game
