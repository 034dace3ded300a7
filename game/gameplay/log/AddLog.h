#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the log of all moves to the screen of a game. AddPanels must have been called before.
void AddLog(engine::Node& screen);

/// Registers samples of the log in real games, for the tools that show single views.
void AddLogSamples(Samples& samples);

}  // namespace game
