/*
 * Keeps the game's statistics in the settings, each value beside a hash of its key and value.
 * Reading gives -1 for whatever is missing, not positive or, outside mobile platforms, not matched
 * by its hash. IncreaseStatValue adds to the stored value and raises OnStatValueChanged;
 * SetStatValue replaces the value without an event.
 */
#include "game/services/statistics/StatisticsController.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/Setting.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

namespace {

std::string checkKey(const std::string& key) {
  return key + "Check";
}

template <typename T>
void store(const std::string& key, T value) {
  WriteSetting(key, value);
  // The hash covers key and value together: 12 under "Wins" stores the hash of "Wins12" under
  // "WinsCheck". The read function must format the text in the same way, or no stored value would
  // match.
  WriteSetting(checkKey(key), GlobalPrefs_core::GetHash(fmt::format("{}{}", key, value)));
}

template <typename T>
T read(const std::string& key) {
  const T value = ReadSetting(key, T{0});
  if (value <= 0) return -1;
  if (PlatformVerifier::IsMobilePlatform()) return value;
  const bool isGenuine =
      GlobalPrefs_core::VerifyHash(fmt::format("{}{}", key, value), ReadSetting(checkKey(key), std::string()));
  return isGenuine ? value : T{-1};
}

int32_t toWhole(float value) {
  // As a float, the largest int32_t rounds up to 2147483648. The comparison therefore catches
  // every value too large for the cast, which would be undefined. Smaller values lose their
  // fraction: 2.9 gives 2.
  constexpr auto most = std::numeric_limits<int32_t>::max();
  return value >= static_cast<float>(most) ? most : static_cast<int32_t>(value);
}

}  // namespace

const Statistic* StatisticsController::find(std::string_view statKeyName) const {
  const auto found = std::ranges::find(statistics, statKeyName, &Statistic::StatKeyName);
  return found == statistics.end() ? nullptr : &*found;
}

int32_t StatisticsController::GetIntStatValue(std::string_view statKeyName) const {
  const auto* statistic = find(statKeyName);
  const bool isInt = statistic && statistic->ValueBaseType == ValueBaseType_core::Int;
  return isInt ? read<int32_t>(statistic->StatKeyName) : -1;
}

float StatisticsController::GetFloatStatValue(std::string_view statKeyName) const {
  const auto* statistic = find(statKeyName);
  const bool isFloat = statistic && statistic->ValueBaseType == ValueBaseType_core::Float;
  return isFloat ? read<float>(statistic->StatKeyName) : -1;
}

bool StatisticsController::HasStatReachedCertainValue(std::string_view statKeyName, float targetValue,
                                                      EvaluatingCondition evaluatingCondition) const {
  const auto* statistic = find(statKeyName);
  if (!statistic) return false;
  const auto compare = [&](auto value, auto target) {
    return evaluatingCondition == EvaluatingCondition::ExactValue ? value == target : value >= target;
  };
  // Int statistics are compared as whole numbers, since a float can't represent every integer
  // above 16777216.
  return statistic->ValueBaseType == ValueBaseType_core::Int
             ? compare(GetIntStatValue(statKeyName), toWhole(targetValue))
             : compare(GetFloatStatValue(statKeyName), targetValue);
}

bool StatisticsController::IncreaseStatValue(std::string_view statKeyName, float deltaValue) {
  const auto* statistic = find(statKeyName);
  // Written as a negation so that NaN is refused as well.
  if (!statistic || !(deltaValue > 0)) return false;
  const std::string& key = statistic->StatKeyName;
  if (statistic->ValueBaseType == ValueBaseType_core::Int) {
    // A value that reads as -1 counts as 0, so the first increase by 3 gives 3. The sum has 64
    // bits and is capped at the largest int32_t instead of overflowing.
    const int64_t sum = int64_t{std::max(GetIntStatValue(key), 0)} + toWhole(deltaValue);
    store(key, static_cast<int32_t>(std::min<int64_t>(sum, std::numeric_limits<int32_t>::max())));
  } else {
    store(key, std::max(GetFloatStatValue(key), 0.F) + deltaValue);
  }
  // Raised after storing, because subscribers read the new value back from the settings.
  OnStatValueChanged(key);
  return true;
}

bool StatisticsController::SetStatValue(std::string_view statKeyName, float value) {
  const auto* statistic = find(statKeyName);
  // Refuses negative values and NaN, but accepts 0, which later reads as -1 like a missing value.
  if (!statistic || !(value >= 0)) return false;
  if (statistic->ValueBaseType == ValueBaseType_core::Int) {
    store(statistic->StatKeyName, toWhole(value));
  } else {
    store(statistic->StatKeyName, value);
  }
  return true;
}

}  // namespace game
