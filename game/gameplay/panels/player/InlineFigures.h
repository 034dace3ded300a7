#pragma once

namespace engine {
class Templates;
}

namespace game {

/// The houses and colonists of all colours that texts have among their words: <prefab=HouseStroke Variant0>.
void AddInlineFigures(engine::Templates& templates);

}  // namespace game
