#pragma once

namespace game {

/// Loads the first game of somebody who has never played. It always begins alike.
void StartTutorial();

}  // namespace game
