#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the player's forum tiles, and the windows in which he takes them, to the screen of a game.
void AddForumTiles(engine::Node& screen);

/// Registers samples, which the program `views` shows to developers: the forum tiles and their windows in real games.
void AddForumTileSamples(Samples& samples);

}  // namespace game
