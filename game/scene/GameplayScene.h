#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Registers the scene of a running game, with the boards of all maps, as templates.
void AddGameplayScene(engine::Templates& templates);

/// Registers samples, which the program `views` shows to developers: the whole screen in several states of a real game.
void AddGameplaySamples(Samples& samples);

}  // namespace game
