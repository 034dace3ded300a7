#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the windows for paying, gaining, exchanging and trading goods to the screen of a game.
void AddGoods(engine::Node& parent);

/// Registers samples, which the program `views` shows to developers: the windows for goods in real games.
void AddGoodsSamples(Samples& samples);

}  // namespace game
