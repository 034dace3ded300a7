#pragma once

#include "game/foundation/DebugLogger_core.h"

namespace game {

/// What the developers' log prints. Finished programs print only warnings and errors.
struct DebugLoggerSettingsSO {
  /// DebugLogType, joined.
  int64_t LogTypes = 0;
  bool ShouldLogTag = true;
  bool ShouldColorLogs = false;
  bool ShouldUseLogTypeMask = true;

  /// For types by their names: "AI,MODEL". Throws for an unknown one.
  static DebugLoggerSettingsSO Of(std::string_view names);
  void Apply() const;
};

}  // namespace game
