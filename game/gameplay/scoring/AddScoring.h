#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts what tells of points and of the end on the screen of a game. The panels stand there already.
void AddScoring(engine::Node& screen);

/// The same in some moments of real games, for a look at it alone.
void AddScoringSamples(Samples& samples);

}  // namespace game
