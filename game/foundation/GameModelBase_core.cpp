#include "game/foundation/GameModelBase_core.h"

#include "game/foundation/NewGameData_core.h"

namespace game {

GameModelBase_core* GameModelBase_core::instance = nullptr;

GameModelBase_core::GameModelBase_core(const NewGameData_core& newGameData)
    : gameName(newGameData.GameName),
      gameNetworkMode(newGameData.GameNetworkMode),
      gameAppVersion(newGameData.GameAppVersion) {
  std::erase_if(gameName, [](char c) { return std::string_view(",[]{}:").find(c) != std::string_view::npos; });
}

GameModelBase_core::~GameModelBase_core() {
  if (instance == this) instance = nullptr;
}

}  // namespace game
