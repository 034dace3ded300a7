#pragma once

namespace engine {
class Templates;
}

namespace game {

/// The looks of all pop-ups of this room. A program adds them before it shows one.
void AddPopUpTemplates(engine::Templates& templates);

}  // namespace game
