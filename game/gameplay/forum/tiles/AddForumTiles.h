#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the player's forum tiles, and the windows in which he takes them, to the screen of a game.
void AddForumTiles(engine::Node& screen);

/// Registers samples of these views in real games, for the tools that show single views.
void AddForumTileSamples(Samples& samples);

}  // namespace game
