#pragma once

namespace game {

class Samples;

/// Pages with everything that windows are made of.
void AddGallerySamples(Samples& samples);

}  // namespace game
