#include "game/foundation/GameModelBase_core.h"

#include "game/foundation/JsonDictionary.h"
#include "game/foundation/NewGameData_core.h"

namespace game {

std::atomic<GameModelBase_core*> GameModelBase_core::instance = nullptr;

GameModelBase_core::GameModelBase_core(const NewGameData_core& newGameData)
    : gameName(RemoveIllegalCharactersFromString(newGameData.GameName)),
      gameNetworkMode(newGameData.GameNetworkMode),
      gameAppVersion(newGameData.GameAppVersion) {}

GameModelBase_core::~GameModelBase_core() {
  GameModelBase_core* current = this;
  instance.compare_exchange_strong(current, nullptr);
}

}  // namespace game
