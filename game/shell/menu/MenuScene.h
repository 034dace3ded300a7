#pragma once

namespace engine {
class Templates;
}

namespace game {

void AddMenuScene(engine::Templates& templates);

}  // namespace game
