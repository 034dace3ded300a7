#pragma once

namespace engine {
class Templates;
}

namespace game {

/// Adds the scene of a running game, with the boards of all maps.
void AddGameplayScene(engine::Templates& templates);

}  // namespace game
