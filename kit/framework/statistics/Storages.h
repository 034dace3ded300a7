#pragma once

#include "kit/framework/statistics/Interfaces.h"

// In the user's settings, with a check that no other program can make.

namespace game {

class SaveDataHandlerAchievementsStorage_core : public IAchievementStorage_core {
public:
  AchievementState_core GetAchievementState(int32_t achievementId) const override;
  /// It is unlocked from then on.
  void SetAchievementState(const AchievementState_core& state) override;
};

/// A value whose check is wrong counts as 0.
class SaveDataHandlerStatsStorage_core : public IStatsStorage_core {
public:
  float GetStatValue(int32_t statId) const override;
  void SaveStatValue(int32_t statId, float statValue) override;
};

}  // namespace game
