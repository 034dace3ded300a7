/*
 * Looks up the game's achievements and unlocks them. The list is fixed at construction, while the
 * unlocks themselves are stored through GlobalPrefs_core under the key names. Since the list never
 * changes, the pointers handed out stay valid as long as the controller exists.
 */
#include "game/services/statistics/AchievementsController.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/texts/FillText.h"

namespace game {

// The number in the text key has at least two digits: ID 7 looks up "LKey_Achievement Title 07".
std::string Achievement::GetLocalizedTitle() const {
  return Translate(fmt::format("LKey_Achievement Title {:02}", ID));
}

std::string Achievement::GetLocalizedDescription() const {
  return Translate(fmt::format("LKey_Achievement Description {:02}", ID));
}

const Achievement* AchievementsController::GetAchievementByKeyName(std::string_view achievementKeyName) const {
  const auto found = std::ranges::find(achievements, achievementKeyName, &Achievement::KeyName);
  return found == achievements.end() ? nullptr : &*found;
}

std::vector<const Achievement*> AchievementsController::GetAchievementsBasedOnStatName(
    std::string_view statKeyName) const {
  std::vector<const Achievement*> found;
  for (const auto& achievement : achievements) {
    // Achievements without a statistic have an empty StatKeyName, so an empty argument would match
    // all of them if it weren't excluded.
    if (!statKeyName.empty() && achievement.StatKeyName == statKeyName) found.push_back(&achievement);
  }
  return found;
}

// Needs both the stored unlock and a date. If either is missing, the achievement counts as locked
// and can be unlocked again.
bool AchievementsController::IsAchievementUnlockedInData(const std::string& achievementKeyName) const {
  return GlobalPrefs_core::IsAchievementUnlocked(achievementKeyName) &&
         GetAchievementUnlockDate(achievementKeyName) != -1;
}

int64_t AchievementsController::GetAchievementUnlockDate(const std::string& achievementKeyName) const {
  return GlobalPrefs_core::GetAchievementUnlockTime(achievementKeyName);
}

bool AchievementsController::UnlockAchievementWithKeyName(const std::string& achievementKeyName) {
  const auto* achievement = GetAchievementByKeyName(achievementKeyName);
  if (!achievement) {
    DebugLogger_core::LogWarning(fmt::format("There is no achievement {}", achievementKeyName));
    return false;
  }
  if (IsAchievementUnlockedInData(achievementKeyName)) return false;
  // Stored before the event is raised, so that subscribers are told of an unlock that is already
  // recorded.
  GlobalPrefs_core::UnlockAchievement(achievementKeyName);
  OnAchievementUnlocked(*achievement);
  return true;
}

}  // namespace game
