#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the players' panels, the hint bar and the menus to the screen of a game.
void AddPanels(engine::Node& parent);

/// Registers samples, which the program `views` shows to developers: the panels in real games.
void AddPanelSamples(Samples& samples);

}  // namespace game
