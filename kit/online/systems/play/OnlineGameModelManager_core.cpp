/*
 * Holds the room's game and turns it to and from text; parsing is left to the derived class.
 */
#include "kit/online/systems/play/OnlineGameModelManager_core.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/JsonDictionary.h"

namespace game::online::systems {

void OnlineGameModelManager_core::SetGameModel(std::unique_ptr<GameModelBase_core> gameModel) {
  OnlineGameModel = std::move(gameModel);
  // The hook runs after the assignment, so it can read the new game; a null model clears the copy
  // without calling it.
  if (OnlineGameModel) onNewGameModelSet();
}

bool OnlineGameModelManager_core::SetGameModelFromString(const std::string& gameModelString) {
  if (gameModelString.empty()) return false;
  try {
    // Parsing ends before anything is assigned.
    SetGameModel(GetGameModelFromString(gameModelString));
    return true;
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("The room's game can't be loaded: {}", error.what()));
    return false;
  }
}

std::string OnlineGameModelManager_core::GetModelString() const {
  return OnlineGameModel ? FromDictionaryToJson(OnlineGameModel->toDict()) : "";
}

}  // namespace game::online::systems
