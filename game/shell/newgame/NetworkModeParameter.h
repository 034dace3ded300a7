#pragma once

#include <cstdint>

#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

enum class GameNetworkMode : int32_t;

/// Says whether a new game is local or online. The windows for a new game pass it on as a parameter. If the user comes
/// back from a later window, there is no parameter, and the last value is kept.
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
