#pragma once

namespace game {

class Samples;

/// Adds pages that show all controls, layouts, texts, pictures and motions of the engine.
void AddGallerySamples(Samples& samples);

}  // namespace game
