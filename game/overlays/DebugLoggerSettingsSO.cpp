#include "game/overlays/DebugLoggerSettingsSO.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace game {

namespace {

constexpr std::pair<std::string_view, DebugLogType> Types[] = {
    {"UNTYPED", DebugLogType::Untyped},
    {"VIEW", DebugLogType::View},
    {"CONTROLLER", DebugLogType::Controller},
    {"ANIMATION", DebugLogType::Animation},
    {"MODEL", DebugLogType::Model},
    {"LOCALIZATION", DebugLogType::Localization},
    {"ONLINELOGIC", DebugLogType::OnlineLogic},
    {"SOUND", DebugLogType::Sound},
    {"AI", DebugLogType::AI},
    {"UI", DebugLogType::UI},
    {"RANKED", DebugLogType::Ranked},
};

}  // namespace

DebugLoggerSettingsSO DebugLoggerSettingsSO::Of(std::string_view names) {
  DebugLoggerSettingsSO settings;
  std::istringstream list{std::string(names)};
  for (std::string name; std::getline(list, name, ',');) {
    const auto* type = std::ranges::find(Types, name, &std::pair<std::string_view, DebugLogType>::first);
    if (type == std::end(Types)) throw std::invalid_argument("The log has no lines of the type " + name + ".");
    settings.LogTypes |= static_cast<int64_t>(type->second);
  }
  return settings;
}

void DebugLoggerSettingsSO::Apply() const {
  auto settings = DebugLogger_core::Settings();
  settings.LogTypeMask = LogTypes;
  settings.ShouldUseLogTypeMask = ShouldUseLogTypeMask;
  settings.ShouldLogType = ShouldLogTag;
  settings.ShouldColorLogs = ShouldColorLogs;
  DebugLogger_core::SetSettings(settings);
}

}  // namespace game
