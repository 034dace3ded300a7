#pragma once

#include <string_view>

namespace engine {
class Templates;
}

namespace game {

class PopUpWindow;
class Samples;

/// The looks of all pop-ups of this room. A program adds them before it shows one.
void AddPopUpTemplates(engine::Templates& templates);
/// Gives a pop-up the shade over everything behind, and a sheet whose contents stand below each other.
void FurnishPopUp(PopUpWindow& popUp, float width);
/// The title and the ornament below it.
void AddPopUpTitle(PopUpWindow& popUp, std::string_view key = {});
/// Each of them with something to say, for a look at it alone.
void AddPopUpSamples(Samples& samples);

}  // namespace game
