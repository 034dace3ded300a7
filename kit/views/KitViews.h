#pragma once

namespace game {

class Samples;

void AddKitSamples(Samples& samples);

}  // namespace game
