#pragma once

namespace game {

class ReadableGame;
class Samples;

void AddPaymentSamples(Samples& samples);

/// In games of samples: the first player has room for one more good.
void FillStorehouse(ReadableGame& game);

}  // namespace game
