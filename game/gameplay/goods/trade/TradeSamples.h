#pragma once

namespace game {

class Samples;

void AddTradeSamples(Samples& samples);

}  // namespace game
