#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the windows for paying, gaining, exchanging and trading goods to the screen of a game.
void AddGoods(engine::Node& parent);

/// Registers samples of these windows in real games, for the tools that show single views.
void AddGoodsSamples(Samples& samples);

}  // namespace game
