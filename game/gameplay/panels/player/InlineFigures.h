#pragma once

namespace engine {
class Templates;
}

namespace game {

/// Registers the small pictures within texts that have the colour of a player or a team. FigureInText returns the tag
/// for such a picture.
void AddInlineFigures(engine::Templates& templates);

}  // namespace game
