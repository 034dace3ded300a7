/*
 * Reads the server's addresses and names from a JSON asset, anew at each call, and falls back to
 * empty settings on failure.
 */
#include "game/services/WebServerSettings.h"

#include <nlohmann/json.hpp>

#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"

namespace game {

WebServerSettings WebServerSettings::Load() {
  constexpr std::string_view asset = "configuration/WebServer.json";
  try {
    const auto json = nlohmann::json::parse(engine::ReadAsset(asset).value());
    const auto text = [&](const char* key) { return json.at(key).get<std::string>(); };
    // The order must match the fields of the struct. A missing key throws, so a single gap empties
    // all settings, not just one.
    return {text("address"),            text("homePage"),         text("gameName"),
            text("feedbackSaveMethod"), text("localizationFile"), text("feedbackAddress")};
  } catch (const std::exception& error) {
    engine::LogError("{} does not say where the web server is: {}", asset, error.what());
    return {};
  }
}

}  // namespace game
