#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts the log of all moves on the screen of a game. The panels stand there already.
void AddLog(engine::Node& screen);

/// The same in some moments of real games, for a look at it alone.
void AddLogSamples(Samples& samples);

}  // namespace game
