#pragma once

namespace engine {
class Templates;
}

namespace game {

class Samples;

/// The looks of all pop-ups of this room. A program adds them before it shows one.
void AddPopUpTemplates(engine::Templates& templates);
/// Each of them with something to say, for a look at it alone.
void AddPopUpSamples(Samples& samples);

}  // namespace game
