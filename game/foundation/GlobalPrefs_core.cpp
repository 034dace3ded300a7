#include "game/foundation/GlobalPrefs_core.h"

#include <algorithm>
#include <limits>

#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/InstallationSecrets.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

namespace {

constexpr std::string_view UnlockTimeSuffix = "_DATE";
constexpr std::string_view CheckSuffix = "Check";

std::string join(std::string_view key, std::string_view suffix) {
  return std::string(key).append(suffix);
}

char toLower(char c) {
  return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

}  // namespace

GlobalPrefs_core& GlobalPrefs_core::Instance() {
  static GlobalPrefs_core instance;
  return instance;
}

void GlobalPrefs_core::IncreaseStartedGamesCounter() {
  startedGames.Set(startedGames.Get() + 1);
  SaveDataHandler_core::Instance().SavePlayerPrefs();
}

void GlobalPrefs_core::SetLanguage(game::Language value) {
  if (!IsLanguageSupported(value)) return;
  language.Set(value);
  SaveDataHandler_core::Instance().SavePlayerPrefs();
  OnLanguageChanged(value);
}

bool GlobalPrefs_core::IsAsianLanguageExeptKoreanSet() const {
  constexpr game::Language languages[] = {game::Language::Japanese, game::Language::ChineseSimplified,
                                          game::Language::ChineseTraditional};
  return std::ranges::find(languages, Language()) != std::end(languages);
}

void GlobalPrefs_core::UnlockAchievement(const std::string& achievementId) {
  WriteSetting(achievementId, GetHash(achievementId));
  WriteSetting(join(achievementId, UnlockTimeSuffix), GlobalConsts_core::NowTimeInMilliseconds());
}

bool GlobalPrefs_core::IsAchievementUnlocked(const std::string& achievementId) {
  return VerifyHash(achievementId, ReadSetting(achievementId, std::string()));
}

int64_t GlobalPrefs_core::GetAchievementUnlockTime(const std::string& achievementId) {
  return ReadSetting(join(achievementId, UnlockTimeSuffix), int64_t{-1});
}

void GlobalPrefs_core::increaseAchievementCounterByValue(int32_t value, const std::string& counterPrefsKey) {
  const auto sum = int64_t{getValueOfAchievementCounter(counterPrefsKey)} + value;
  const auto newValue = static_cast<int32_t>(std::min<int64_t>(sum, std::numeric_limits<int32_t>::max()));
  WriteSetting(counterPrefsKey, newValue);
  WriteSetting(join(counterPrefsKey, CheckSuffix), GetHash(join(counterPrefsKey, std::to_string(newValue))));
}

int32_t GlobalPrefs_core::getValueOfAchievementCounter(const std::string& counterPrefsKey) {
  return std::max(0, ReadSetting(counterPrefsKey, 0));
}

std::string GlobalPrefs_core::GetHash(std::string_view input) {
  return SaveDataHandler_core::Instance().Secrets().GetHash(input);
}

bool GlobalPrefs_core::VerifyHash(std::string_view input, std::string_view hash) {
  return std::ranges::equal(GetHash(input), hash, {}, {}, toLower);
}

}  // namespace game
