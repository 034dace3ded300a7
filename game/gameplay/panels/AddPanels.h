#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Adds the players' panels, the hint bar and the menus to the screen of a game.
void AddPanels(engine::Node& parent);

/// Registers states of the panels in a real game, which the program `views` shows to developers.
void AddPanelSamples(Samples& samples);

}  // namespace game
