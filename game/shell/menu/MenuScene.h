#pragma once

namespace engine {
class Templates;
}

namespace game {

/// Adds the scene of the main menu.
void AddMenuScene(engine::Templates& templates);

}  // namespace game
