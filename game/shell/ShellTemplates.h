#pragma once

#include <string_view>

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class Samples;

/// Adds everything that the program shows around a game: pop-ups, the loading screen and the menus.
void AddShellTemplates(engine::Templates& templates);

/// These functions add samples of the menu windows, and of the windows for a new game, so that each can be looked at
/// alone.
void AddMenuSamples(Samples& samples);
void AddNewGameSamples(Samples& samples);
/// For samples: opens a window of the menu by the name of its node.
void OpenMenuWindow(engine::Node& menu, std::string_view name);

}  // namespace game
