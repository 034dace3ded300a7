#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/TestSettings_core.h"

namespace game {

/// The area of the program to which a log line belongs. The values are bit flags.
enum class DebugLogType : int32_t {
  Invalid = 1,
  Untyped = 2,
  View = 4,
  Controller = 8,
  Animation = 16,
  Model = 32,
  Localization = 64,
  OnlineLogic = 128,
  Sound = 256,
  AI = 512,
  UI = 1024,
  Ranked = 2048,
};

enum class SaveLogsMode_core : int32_t { DISABLED, ALL, WITH_LIMIT };

struct DebugLoggerSettings {
  bool DebugModeOn = true;
  SaveLogsMode_core SavingLogsMode = SaveLogsMode_core::DISABLED;
  bool ShouldUseLogTypeMask = false;
  /// The types of lines that are printed while ShouldUseLogTypeMask is set, as bit flags of DebugLogType: Untyped to
  /// Model, and OnlineLogic.
  int64_t LogTypeMask = 190;
  bool ShouldLogType = false;
  bool ShouldColorLogs = false;
};

/// The log for developers, with an area for each line. On request, lines are kept in memory for the log window. Any
/// thread may call it.
class DebugLogger_core {
public:
  static void Log(std::string_view log, DebugLogType debugLogType = DebugLogType::Untyped,
                  TestingDeveloper testingDeveloper = TestingDeveloper::NoTests);
  static void LogWarning(std::string_view log);
  static void LogError(std::string_view logError);

  static DebugLoggerSettings Settings();
  static void SetSettings(const DebugLoggerSettings& settings);

  /// The lines that are kept in memory: those of one developer, or all lines for NoTests.
  static std::vector<std::string> GetLogs(TestingDeveloper developer);

  /// A function that also receives each error of the log. It is called on the thread on which the error happens.
  using ErrorReport = std::function<void(std::string_view)>;
  static void SetErrorReport(ErrorReport report);
};

}  // namespace game
