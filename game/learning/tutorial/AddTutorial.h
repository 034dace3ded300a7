#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the tutorial to the scene of a game. In other games it stays hidden.
void AddTutorial(engine::Node& game, engine::Node& screen);

void AddTutorialSamples(Samples& samples);

}  // namespace game
