#pragma once

namespace engine {
class Node;
}

namespace game {

class Samples;

/// Puts the players' panels, the hint bar and the menus on the screen of a game.
void AddPanels(engine::Node& parent);

/// The panels in some moments of real games, for a look at them alone.
void AddPanelSamples(Samples& samples);

}  // namespace game
