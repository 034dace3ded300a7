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

/// Numbers that grow over many games. Beside each one lies a hash: away from phones, a number that was written by hand
/// counts as none.
class StatisticsController {
public:
  explicit StatisticsController(std::vector<Statistic> statistics) : statistics(std::move(statistics)) {}

  /// -1 for a statistic that does not exist, is of the other type, or was never raised.
  int32_t GetIntStatValue(std::string_view statKeyName) const;
  float GetFloatStatValue(std::string_view statKeyName) const;
  /// The whole part of the target counts for whole numbers.
  bool HasStatReachedCertainValue(std::string_view statKeyName, float targetValue,
                                  EvaluatingCondition evaluatingCondition) const;

  /// False where nothing is added.
  bool IncreaseStatValue(std::string_view statKeyName, float deltaValue);
  bool SetStatValue(std::string_view statKeyName, float value);

  engine::Event<void(const std::string& statKeyName)> OnStatValueChanged;

private:
  const Statistic* find(std::string_view statKeyName) const;

  const std::vector<Statistic> statistics;
};

}  // namespace game
