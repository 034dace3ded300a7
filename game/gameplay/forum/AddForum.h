#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the forum tiles and the fish market, with their windows, to the screen of a game.
void AddForum(engine::Node& parent);

/// Registers samples of these views in real games, for the tools that show single views.
void AddForumSamples(Samples& samples);

}  // namespace game
