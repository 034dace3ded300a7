#pragma once

namespace game {

class GameModel_core;
class IActionSystems_core;

// The systems for those actions and results that every game on the general model has.

/// Adds the systems for changing the turn type and the types of players.
void AddBuiltInSystems(IActionSystems_core& systems, GameModel_core& gameModel);

/// Adds the systems for the steps of a tutorial.
void AddTutorialSystems(IActionSystems_core& systems, GameModel_core& gameModel);

}  // namespace game
