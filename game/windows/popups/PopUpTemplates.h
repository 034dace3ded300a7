#pragma once

#include <string_view>

namespace engine {
class Templates;
}

namespace game {

class PopUpWindow;
class Samples;

/// Adds the templates of the pop-ups in this folder. To be called before the first of them is shown.
void AddPopUpTemplates(engine::Templates& templates);
/// Adds the layer that dims everything behind a pop-up, and a sheet that arranges the contents below each other.
void FurnishPopUp(PopUpWindow& popUp, float width);
/// Adds the title and the ornament below it.
void AddPopUpTitle(PopUpWindow& popUp, std::string_view key = {});
/// Adds a sample of each pop-up, with an example text.
void AddPopUpSamples(Samples& samples);

}  // namespace game
