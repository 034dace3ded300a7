#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Registers the scene of a running game, with the boards of all maps, as templates.
void AddGameplayScene(engine::Templates& templates);

/// Registers states of the whole screen in a real game, which the program `views` shows to developers.
void AddGameplaySamples(Samples& samples);

}  // namespace game
