#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// Adds everything that the program shows around a game: pop-ups, the loading screen and the menus.
void AddShellTemplates(engine::Templates& templates);

/// Adds samples of the menu windows, so that each can be looked at alone.
void AddMenuSamples(Samples& samples);
void AddNewGameSamples(Samples& samples);

}  // namespace game
