#pragma once

namespace engine {
class Templates;
}

namespace game {

/// What texts have among their words in the colours of players and teams. FigureInText names it.
void AddInlineFigures(engine::Templates& templates);

}  // namespace game
