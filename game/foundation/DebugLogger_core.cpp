#include "game/foundation/DebugLogger_core.h"

#include <array>
#include <mutex>

#include "engine/storage/Log.h"
#include "game/foundation/RoomTesterState_core.h"

namespace game {

namespace {

struct TypeStyle {
  DebugLogType Type;
  std::string_view Name;
  std::string_view Color;
};

constexpr TypeStyle Styles[] = {
    {DebugLogType::Invalid, "INVALID", "#acacac"},
    {DebugLogType::Untyped, "UNTYPED", "#acacac"},
    {DebugLogType::View, "VIEW", "red"},
    {DebugLogType::Controller, "CONTROLLER", "orange"},
    {DebugLogType::Animation, "ANIMATION", "green"},
    {DebugLogType::Model, "MODEL", "blue"},
    {DebugLogType::Localization, "LOCALIZATION", ""},
    {DebugLogType::OnlineLogic, "ONLINELOGIC", "#a8aaff"},
    {DebugLogType::Sound, "SOUND", ""},
    {DebugLogType::AI, "AI", "blue"},
    {DebugLogType::UI, "UI", "blue"},
    {DebugLogType::Ranked, "RANKED", ""},
};

constexpr size_t SavedLinesLimit = 30;
constexpr size_t DeveloperCount = static_cast<size_t>(TestingDeveloper::Developer18) + 1;

struct State {
  std::mutex Mutex;
  DebugLoggerSettings Settings;
  std::array<std::vector<std::string>, DeveloperCount> Logs;
  DebugLogger_core::ErrorReport Report;
};

State& state() {
  static State state;
  return state;
}

bool includes(int64_t mask, DebugLogType type) {
  return (mask & static_cast<int64_t>(type)) != 0;
}

std::string decorated(std::string_view log, DebugLogType type, const DebugLoggerSettings& settings) {
  std::string names;
  std::string_view color;
  for (const auto& style : Styles) {
    if (!includes(static_cast<int64_t>(type), style.Type)) continue;
    names.append(names.empty() ? "" : ", ").append(style.Name);
    if (style.Type == type) color = style.Color;
  }
  std::string line = settings.ShouldLogType ? fmt::format("[{}] {}", names, log) : std::string(log);
  return settings.ShouldColorLogs && !color.empty() ? fmt::format("<color={}>{}</color>", color, line) : line;
}

/// Keeps a line in memory if the settings say so. Returns the present settings.
DebugLoggerSettings save(std::string_view log, TestingDeveloper developer = TestingDeveloper::NoTests) {
  auto& [mutex, settings, logs, report] = state();
  const std::lock_guard lock(mutex);
  if (settings.SavingLogsMode == SaveLogsMode_core::DISABLED) return settings;

  const auto append = [&](std::vector<std::string>& lines) {
    lines.emplace_back(log);
    const bool isLimited = settings.SavingLogsMode == SaveLogsMode_core::WITH_LIMIT;
    if (isLimited && lines.size() > SavedLinesLimit) lines.erase(lines.begin());
  };
  append(logs[0]);
  if (developer != TestingDeveloper::NoTests) append(logs.at(static_cast<size_t>(developer)));
  return settings;
}

void report(std::string_view error) {
  // Prevents an endless recursion if the report itself causes an error.
  thread_local bool isReporting = false;
  std::unique_lock lock(state().Mutex);
  const auto report = state().Report;
  lock.unlock();
  if (!report || isReporting) return;
  isReporting = true;
  report(error);
  isReporting = false;
}

}  // namespace

void DebugLogger_core::Log(std::string_view log, DebugLogType debugLogType, TestingDeveloper testingDeveloper) {
  const auto settings = save(log, testingDeveloper);
  if (testingDeveloper != TestingDeveloper::NoTests || !settings.DebugModeOn) return;
  if (settings.ShouldUseLogTypeMask && !includes(settings.LogTypeMask, debugLogType)) return;
  engine::Log(engine::LogLevel::Debug, decorated(log, debugLogType, settings));
}

void DebugLogger_core::LogWarning(std::string_view log) {
  if (save(log).DebugModeOn) engine::Log(engine::LogLevel::Warning, log);
}

void DebugLogger_core::LogError(std::string_view logError) {
  if (RoomTesterState_core::IsAutomaticTestModeOn()) RoomTesterState_core::Instance()->AddMessage(logError);
  const auto settings = save(logError);
  report(logError);
  if (settings.DebugModeOn) engine::Log(engine::LogLevel::Error, logError);
}

DebugLoggerSettings DebugLogger_core::Settings() {
  const std::lock_guard lock(state().Mutex);
  return state().Settings;
}

void DebugLogger_core::SetSettings(const DebugLoggerSettings& settings) {
  const std::lock_guard lock(state().Mutex);
  state().Settings = settings;
}

std::vector<std::string> DebugLogger_core::GetLogs(TestingDeveloper developer) {
  const std::lock_guard lock(state().Mutex);
  return state().Logs.at(static_cast<size_t>(developer));
}

void DebugLogger_core::SetErrorReport(ErrorReport report) {
  const std::lock_guard lock(state().Mutex);
  state().Report = std::move(report);
}

}  // namespace game
