#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/events/Event.h"

namespace game {

struct Achievement {
  int32_t ID = -1;
  std::string KeyName;
  /// The name of a statistic. When the statistic reaches UpperStatTreshold, the achievement is unlocked automatically.
  /// If the name is empty, the achievement has no statistic, and the game unlocks it.
  std::string StatKeyName = {};
  float UpperStatTreshold = -1;  // Misspelt: UpperStatThreshold.

  std::string GetLocalizedTitle() const;
  std::string GetLocalizedDescription() const;
};

/// The achievements of this device's user. They are stored so that they can't be unlocked by editing the settings.
class AchievementsController {
public:
  explicit AchievementsController(std::vector<Achievement> achievements) : achievements(std::move(achievements)) {}

  const std::vector<Achievement>& Achievements() const { return achievements; }
  /// The achievement with this key name. Null if there is none.
  const Achievement* GetAchievementByKeyName(std::string_view achievementKeyName) const;
  std::vector<const Achievement*> GetAchievementsBasedOnStatName(std::string_view statKeyName) const;

  bool IsAchievementUnlockedInData(const std::string& achievementKeyName) const;
  /// When the achievement was unlocked, in milliseconds since 1970; -1 while it is locked.
  int64_t GetAchievementUnlockDate(const std::string& achievementKeyName) const;
  /// Unlocks an achievement. Returns false if there is no such achievement or it is unlocked already.
  bool UnlockAchievementWithKeyName(const std::string& achievementKeyName);

  engine::Event<void(const Achievement&)> OnAchievementUnlocked;

private:
  const std::vector<Achievement> achievements;
};

}  // namespace game
