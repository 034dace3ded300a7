#pragma once

namespace game {

/// Makes the manager of saved games, whose games can be played on.
void OpenSavedGames();

}  // namespace game
