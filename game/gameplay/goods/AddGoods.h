#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts the windows that pay, gain, exchange and trade goods on the screen of a game.
void AddGoods(engine::Node& parent);

/// The same in some moments of real games, for a look at them alone.
void AddGoodsSamples(Samples& samples);

}  // namespace game
