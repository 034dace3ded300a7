#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Adds the scene of a running game, with the boards of all maps.
void AddGameplayScene(engine::Templates& templates);

/// Adds samples of the whole screen at certain moments of a game. Developers look at them with the program `views`.
void AddGameplaySamples(Samples& samples);

}  // namespace game
