#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the windows for paying, gaining, exchanging and trading goods to the screen of a game.
void AddGoods(engine::Node& parent);

/// Registers states of these windows in a real game, which the program `views` shows to developers.
void AddGoodsSamples(Samples& samples);

}  // namespace game
