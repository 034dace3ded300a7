#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the windows and panels about points, and those for the end of a game, to the screen of a game. AddPanels must
/// have been called before.
void AddScoring(engine::Node& screen);

/// Registers states of these views in a real game, which the program `views` shows to developers.
void AddScoringSamples(Samples& samples);

}  // namespace game
