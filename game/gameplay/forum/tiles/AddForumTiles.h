#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts the forum tiles of the player and the windows where they are taken on the screen of a game.
void AddForumTiles(engine::Node& screen);

/// The same in some moments of real games, for a look at them alone.
void AddForumTileSamples(Samples& samples);

}  // namespace game
