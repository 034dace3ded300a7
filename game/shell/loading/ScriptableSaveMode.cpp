/*
 * Reads from a JSON asset which save mode each platform uses, and answers lookups with a default
 * for platforms that aren't listed.
 */
#include "game/shell/loading/ScriptableSaveMode.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"
#include "game/foundation/EnumNames.h"

namespace game {

SaveMode_core ScriptableSaveMode::GetSaveModeForPlatform(PlatformType platformType) const {
  // If a platform is listed twice, the first entry counts.
  const auto found = std::ranges::find(SaveModesPerPlatform, platformType, &SaveModeData::PlatformType);
  return found == SaveModesPerPlatform.end() ? DefaultSaveMode : found->SaveMode;
}

ScriptableSaveMode ScriptableSaveMode::Load() {
  constexpr std::string_view asset = "configuration/SaveModeData.json";
  try {
    // A missing asset, broken JSON, an absent key or an unknown name all end as an exception in
    // the handler below. It returns a fresh object, so entries read before the error are dropped
    // and the default is Synchronous.
    const auto json = nlohmann::json::parse(engine::ReadAsset(asset).value());
    const auto modeOf = [](const nlohmann::json& name) {
      return FromName<SaveMode_core>(name.get<std::string>()).value();
    };
    ScriptableSaveMode modes{.DefaultSaveMode = modeOf(json.at("defaultSaveMode")), .SaveModesPerPlatform = {}};
    for (const auto& [platform, mode] : json.at("saveModesPerPlatform").items()) {
      modes.SaveModesPerPlatform.push_back({FromName<PlatformType>(platform).value(), modeOf(mode)});
    }
    return modes;
  } catch (const std::exception& error) {
    engine::LogError("{} does not say how games are saved: {}", asset, error.what());
    return {};
  }
}

}  // namespace game
