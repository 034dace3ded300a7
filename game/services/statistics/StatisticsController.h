#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/events/Event.h"
#include "game/foundation/Enums.h"

namespace game {

struct Statistic {
  int32_t StatID = -1;
  std::string StatKeyName;
  ValueBaseType_core ValueBaseType = ValueBaseType_core::Int;
};

/// Numbers that are counted over many games. Each is stored with a hash: on desktops, a number that was edited in the
/// settings is ignored.
class StatisticsController {
public:
  explicit StatisticsController(std::vector<Statistic> statistics) : statistics(std::move(statistics)) {}

  /// The value of a statistic. -1 if the statistic doesn't exist, has another type, or was never increased.
  int32_t GetIntStatValue(std::string_view statKeyName) const;
  float GetFloatStatValue(std::string_view statKeyName) const;
  /// Compares a statistic with a target. For integer statistics, the target is rounded down.
  bool HasStatReachedCertainValue(std::string_view statKeyName, float targetValue,
                                  EvaluatingCondition evaluatingCondition) const;

  /// Adds `deltaValue` to a statistic. Returns false if the value didn't change.
  bool IncreaseStatValue(std::string_view statKeyName, float deltaValue);
  bool SetStatValue(std::string_view statKeyName, float value);

  engine::Event<void(const std::string& statKeyName)> OnStatValueChanged;

private:
  const Statistic* find(std::string_view statKeyName) const;

  const std::vector<Statistic> statistics;
};

}  // namespace game
