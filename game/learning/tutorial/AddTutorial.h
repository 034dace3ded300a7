#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Gives the scene of a game its guide, who speaks up in the tutorial.
void AddTutorial(engine::Node& game, engine::Node& screen);

void AddTutorialSamples(Samples& samples);

}  // namespace game
