#include "game/foundation/MetaDataLoader_core.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

std::string GameTitle() {
  constexpr std::string_view asset = "configuration/MetaData.json";
  try {
    return nlohmann::json::parse(engine::ReadAsset(asset).value()).at("gameTitle").get<std::string>();
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} names no title of the game: {}", asset, error.what()));
    return {};
  }
}

}  // namespace game
