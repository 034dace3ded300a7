/*
 * Packs the network mode into the parameters of a window and reads it back, keeping the last value
 * if the parameter is absent or has another type.
 */
#include "game/shell/newgame/NetworkModeParameter.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"

namespace game {

// The mode is stored as int32_t because Read asks the variant for exactly that type.
WindowParameters NetworkModeParameter::Of(GameNetworkMode mode) {
  return {{std::string(gameNetworkModeTypeParamKey), static_cast<int32_t>(mode)}};
}

void NetworkModeParameter::Read(const WindowParameters& parameters) {
  const auto found = parameters.find(gameNetworkModeTypeParamKey);
  if (found == parameters.end()) return;
  if (const auto* value = std::get_if<int32_t>(&found->second)) {
    mode = static_cast<GameNetworkMode>(*value);
  } else {
    DebugLogger_core::LogWarning(
        fmt::format("Wrong format of {}! Required Type is GameNetworkMode!", gameNetworkModeTypeParamKey));
  }
}

}  // namespace game
