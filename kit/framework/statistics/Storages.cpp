/*
 * Keeps achievements and the values of statistics in SaveDataHandler_core, each under two keys
 * built from its id. For an achievement these hold a hash of its key and the date; for a
 * statistic, the number and a hash over key and number. Reading verifies the hash, so reader and
 * writer must build the hashed text in the same way.
 */
#include "kit/framework/statistics/Storages.h"

#include <fmt/format.h>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

namespace {

// The keys of the settings.
std::string achievementKey(int32_t id) {
  return fmt::format("A_{}", id);
}
std::string achievementDateKey(int32_t id) {
  return fmt::format("A_{}_DATE", id);
}
std::string statKey(int32_t id) {
  return fmt::format("S_{}", id);
}
std::string statCheckKey(int32_t id) {
  return fmt::format("S_{}_Check", id);
}

constexpr int64_t InvalidDate = -1;

/// Reads a date. Returns InvalidDate if the text holds none.
int64_t dateFrom(const std::string& text) {
  try {
    return text.empty() ? InvalidDate : ParseNumber<int64_t>(text);
  } catch (const std::invalid_argument&) {
    return InvalidDate;
  }
}

// For statistic 7 with the value 1.5 this gives S_71.5. If the format changed, values saved before
// would no longer fit their hash and be read as 0.
std::string checkedText(int32_t statId, float value) {
  return fmt::format("{}{}", statKey(statId), value);
}

}  // namespace

AchievementState_core SaveDataHandlerAchievementsStorage_core::GetAchievementState(int32_t achievementId) const {
  const auto& store = SaveDataHandler_core::Instance();
  const auto key = achievementKey(achievementId);
  const bool isUnlocked = GlobalPrefs_core::VerifyHash(key, store.GetString(key, ""));
  // The date is read only if the hash fits. With no readable date, or a stored -1, the achievement
  // still counts as locked.
  const int64_t date = isUnlocked ? dateFrom(store.GetString(achievementDateKey(achievementId), "")) : InvalidDate;
  return {achievementId, date,
          date == InvalidDate ? IAchievementUnlockStateType_core::Locked : IAchievementUnlockStateType_core::Unlocked};
}

void SaveDataHandlerAchievementsStorage_core::SetAchievementState(const AchievementState_core& state) {
  auto& store = SaveDataHandler_core::Instance();
  const auto key = achievementKey(state.achievementId);
  store.SetString(key, GlobalPrefs_core::GetHash(key));
  store.SetString(achievementDateKey(state.achievementId), std::to_string(state.unlockDate));
}

float SaveDataHandlerStatsStorage_core::GetStatValue(int32_t statId) const {
  const auto& store = SaveDataHandler_core::Instance();
  const float value = store.GetFloat(statKey(statId), 0);
  const auto check = store.GetString(statCheckKey(statId), "");
  return GlobalPrefs_core::VerifyHash(checkedText(statId, value), check) ? value : 0;
}

void SaveDataHandlerStatsStorage_core::SaveStatValue(int32_t statId, float statValue) {
  auto& store = SaveDataHandler_core::Instance();
  // The number and its check must be written together, since GetStatValue returns 0 when they
  // don't fit each other.
  store.SetFloat(statKey(statId), statValue);
  store.SetString(statCheckKey(statId), GlobalPrefs_core::GetHash(checkedText(statId, statValue)));
}

}  // namespace game
