#pragma once

#include <cstdint>
#include <deque>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/events/Event.h"
#include "engine/storage/Log.h"

namespace game {

class GameModelBase_core;
class NewGameData_core;

using AnalyticsValue = std::variant<int64_t, double, std::string>;
using AnalyticsParameters = std::vector<std::pair<std::string, AnalyticsValue>>;

/// Values about the program and the game that are attached to reports.
using CrashReportKeys = std::vector<std::pair<std::string, std::string>>;

/// Interface to a service that collects how the game is used. This build has no such service.
class AnalyticsProvider {
public:
  virtual ~AnalyticsProvider() = default;
  /// Receives an event. Errors are reported on the thread on which they happen, all other events on the main thread.
  virtual void LogEvent(std::string_view eventName, const AnalyticsParameters& parameters) = 0;
  virtual void SetAnalyticsProperty(std::string_view parameterName, std::string_view value) = 0;
};

/// Reports usage and errors to the AnalyticsProvider, each only if the user has agreed to it in the settings. It also
/// keeps what is attached to users' reports: the last lines of the log, and the settings of program and game.
class AnalyticsHelper_core {
public:
  static AnalyticsHelper_core& Instance();

  /// Sets the provider, or null for none. It must exist until it is replaced.
  void SetProvider(AnalyticsProvider* value);

  void LogAppOpen() { LogEvent("EventAppOpen"); }
  void LogLogin() { LogEvent("EventLogin"); }
  void LogSignUp(std::string_view autorizationProvider);
  void LogTutorialBegin() { LogEvent("EventTutorialBegin"); }
  void LogTutorialSkip() { LogEvent("EventTutorialSkip"); }
  void LogTutorialStep(int stepNumber);
  void LowMemoryLog() { LogEvent("Low_Memory"); }
  void LogTutorialComplete() { LogEvent("EventTutorialComplete"); }
  void LogStartGame(const NewGameData_core& gameData, const AnalyticsParameters& additionalData = {});
  void LogLoadGame(const GameModelBase_core& gameModel);
  void LogMainMenuWindowEnter(std::string_view windowName, const AnalyticsParameters& showParameters = {});
  void LogOpenCrosspromotionLink(std::string_view gameName);
  void LogUnlockAchievement(std::string_view achievementId);
  void LogGameplayErrorMessage(std::string_view errorKey);
  void LogEvent(std::string_view eventName, const AnalyticsParameters& parameters = {});

  /// Reports platform, language and colours. Later changes of these settings are reported automatically.
  void UpdateProperties();

  /// Adds values for reports, or replaces those with the same keys.
  void SetCrashlyticsKeys(const CrashReportKeys& keys);
  /// Adds the map, the seats and the rule variants of a newly opened game to the values for reports.
  void SetStartOrLoadGameKeys(const GameModelBase_core& gameModel);
  /// The present settings and the values of SetCrashlyticsKeys, one per line.
  std::string GetInfoForFeedback() const;
  /// The last errors, and then the last other lines of the log. In both, the newest lines are first.
  std::string GetLogsForFeedback() const;

  /// Makes an event name that providers accept: only letters, digits and underscores.
  static std::string GetLegalAnalyticsName(std::string_view namePrefix, std::string_view mainEventName);

private:
  AnalyticsHelper_core();
  ~AnalyticsHelper_core();
  void handleLog(engine::LogLevel level, std::string_view text);
  void setProperty(std::string_view name, std::string_view value);
  /// The provider; null if the user hasn't agreed.
  AnalyticsProvider* consentedProvider(bool hasAgreed) const;

  mutable std::mutex mutex;
  AnalyticsProvider* provider = nullptr;
  std::deque<std::string> logLines;
  std::deque<std::string> errorLines;
  CrashReportKeys keys;
  std::vector<engine::Subscription> settingChanges;
};

}  // namespace game
