#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts the forum tiles and the fish market with their windows on the screen of a game.
void AddForum(engine::Node& parent);

/// The same in some moments of real games, for a look at them alone.
void AddForumSamples(Samples& samples);

}  // namespace game
