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
  /// Unlocked by itself when that statistic reaches the value. Without a name, the game unlocks it.
  std::string StatKeyName = {};
  float UpperStatTreshold = -1;

  std::string GetLocalizedTitle() const;
  std::string GetLocalizedDescription() const;
};

/// What the user of this device has achieved. It stays for good, and writing it into the settings by hand is no way to
/// get it.
class AchievementsController {
public:
  explicit AchievementsController(std::vector<Achievement> achievements) : achievements(std::move(achievements)) {}

  const std::vector<Achievement>& Achievements() const { return achievements; }
  /// None where there is no such achievement.
  const Achievement* GetAchievementByKeyName(std::string_view achievementKeyName) const;
  std::vector<const Achievement*> GetAchievementsBasedOnStatName(std::string_view statKeyName) const;

  bool IsAchievementUnlockedInData(const std::string& achievementKeyName) const;
  /// Milliseconds since 1970, -1 while it is locked.
  int64_t GetAchievementUnlockDate(const std::string& achievementKeyName) const;
  /// False for one that does not exist or is unlocked already.
  bool UnlockAchievementWithKeyName(const std::string& achievementKeyName);

  engine::Event<void(const Achievement&)> OnAchievementUnlocked;

private:
  const std::vector<Achievement> achievements;
};

}  // namespace game
