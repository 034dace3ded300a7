#pragma once

namespace game {

class GameModel_core;
class IActionSystems_core;

// What every game on the general model can do: each kind of action and of result with its system.

/// Turns become parallel or serial, and seats change hands.
void AddBuiltInSystems(IActionSystems_core& systems, GameModel_core& gameModel);

/// The steps of a tutorial.
void AddTutorialSystems(IActionSystems_core& systems, GameModel_core& gameModel);

}  // namespace game
