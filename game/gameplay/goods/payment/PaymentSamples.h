#pragma once

namespace game {

class ReadableGame;
class Samples;

void AddPaymentSamples(Samples& samples);

/// Fills the first player's storehouse except for one place. Used for samples, which only developers see.
void FillStorehouse(ReadableGame& game);

}  // namespace game
