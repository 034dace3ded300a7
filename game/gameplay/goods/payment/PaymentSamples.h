#pragma once

namespace game {

class Samples;

void AddPaymentSamples(Samples& samples);

}  // namespace game
