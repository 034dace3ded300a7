/*
 * Gives the manager a function that turns a JSON record into a GameModel, so the concrete class of
 * loaded games is chosen here.
 */
#include "game/rules/model/SavedGames.h"

#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/GameModel.h"

namespace game {

void OpenSavedGames() {
  SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
      SaveDataHandler_core::Instance(),
      [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));
}

}  // namespace game
