#pragma once

namespace game {

/// Starts the game of the tutorial, which always begins in the same way.
void StartTutorial();

}  // namespace game
