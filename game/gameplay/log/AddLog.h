#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the log of all moves to the screen of a game. Call AddPanels first.
void AddLog(engine::Node& screen);

/// Registers samples, which the program `views` shows to developers: the log of real games.
void AddLogSamples(Samples& samples);

}  // namespace game
