/*
 * Declares the function that registers the samples of the fish market.
 */
#pragma once

namespace game {

class Samples;

void AddFishMarketSamples(Samples& samples);

}  // namespace game
