#pragma once

namespace game {

/// Creates the program's SavedGamesManager, which loads saved games as GameModel.
void OpenSavedGames();

}  // namespace game
