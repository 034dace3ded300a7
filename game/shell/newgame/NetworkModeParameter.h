#pragma once

#include <cstdint>

#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

enum class GameNetworkMode : int32_t;

/// Whether a new game is local or online, as its windows tell each other. Who comes back from a later window tells
/// nothing: the last answer holds.
class NetworkModeParameter {
public:
  static constexpr std::string_view gameNetworkModeTypeParamKey = "gameNetworkModeType";
  static WindowParameters Of(GameNetworkMode mode);

  void Read(const WindowParameters& parameters);
  GameNetworkMode Get() const { return mode; }

private:
  GameNetworkMode mode{};
};

}  // namespace game
