#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the log of all moves to the screen of a game. Call AddPanels first.
void AddLog(engine::Node& screen);

/// Registers states of the log in a real game, which the program `views` shows to developers.
void AddLogSamples(Samples& samples);

}  // namespace game
