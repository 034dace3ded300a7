#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Adds the scene of a running game, with the boards of all maps.
void AddGameplayScene(engine::Templates& templates);

/// The whole screen in a real game, for a look at it.
void AddGameplaySamples(Samples& samples);

}  // namespace game
