#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the forum tiles and the fish market, with their windows, to the screen of a game.
void AddForum(engine::Node& parent);

/// Registers states of these views in a real game, which the program `views` shows to developers.
void AddForumSamples(Samples& samples);

}  // namespace game
