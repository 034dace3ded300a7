#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Adds everything that the program shows around a game: pop-ups, the loading screen and the menus.
void AddShellTemplates(engine::Templates& templates);

/// These functions add samples of the menu windows, and of the windows for a new game, so that each can be looked at
/// alone.
void AddMenuSamples(Samples& samples);
void AddNewGameSamples(Samples& samples);

}  // namespace game
