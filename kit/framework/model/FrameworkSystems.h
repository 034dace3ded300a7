#pragma once

namespace game {

class GameModel_core;
class IActionSystems_core;

// Action systems that all games on GameModel_core share.

/// Adds the systems for changing the turn type and the types of players.
void AddBuiltInSystems(IActionSystems_core& systems, GameModel_core& gameModel);

/// Adds the systems for the steps of a tutorial.
void AddTutorialSystems(IActionSystems_core& systems, GameModel_core& gameModel);

}  // namespace game
