#include "game/foundation/NewGameData_core.h"

#include <algorithm>

#include "game/foundation/ClientAppVersion.h"

namespace game {

std::unique_ptr<NewGameData_core> NewGameData_core::instance;

NewGameData_core::NewGameData_core() : GameAppVersion(ClientAppVersion()) {}

int NewGameData_core::GetPlayerTypeCount(game::PlayerType playerType) const {
  return static_cast<int>(std::ranges::count(PlayersData, playerType, &NewPlayerData_core::PlayerType));
}

NewGameData_core& NewGameData_core::Instance() {
  if (!instance) ResetInstance();
  return *instance;
}

void NewGameData_core::SetInstance(std::unique_ptr<NewGameData_core> data) {
  instance = std::move(data);
}

void NewGameData_core::ResetInstance() {
  instance = std::make_unique<NewGameData_core>();
}

bool NewGameData_core::IsIstanceActive() {
  return instance != nullptr;
}

}  // namespace game
