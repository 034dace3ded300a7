#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the forum tiles and the fish market, with their windows, to the screen of a game.
void AddForum(engine::Node& parent);

/// Registers samples, which the program `views` shows to developers: the forum tiles and the fish market in real games.
void AddForumSamples(Samples& samples);

}  // namespace game
