#pragma once

namespace game {

class ReadableGame;
class Samples;

void AddPaymentSamples(Samples& samples);

/// Fills the first player's storehouse up to one free place, for samples.
void FillStorehouse(ReadableGame& game);

}  // namespace game
