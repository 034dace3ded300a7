#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the windows and panels about points, and those for the end of a game, to the screen of a game. AddPanels must
/// have been called before.
void AddScoring(engine::Node& screen);

/// Registers samples, which the program `views` shows to developers: the windows and panels about points in real games.
void AddScoringSamples(Samples& samples);

}  // namespace game
