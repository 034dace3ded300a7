#pragma once

#include "game/foundation/DebugLogger_core.h"

namespace game {

/// The settings of the developers' log. Release builds print only warnings and errors.
struct DebugLoggerSettingsSO {
  /// The types of lines to print, as bit flags of DebugLogType.
  int64_t LogTypes = 0;
  bool ShouldLogTag = true;
  bool ShouldColorLogs = false;
  bool ShouldUseLogTypeMask = true;

  /// The settings that print the types with these names, such as "AI,MODEL". Throws for an unknown name.
  static DebugLoggerSettingsSO Of(std::string_view names);
  void Apply() const;
};

}  // namespace game
