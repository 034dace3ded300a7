#pragma once

namespace game {

class Samples;

/// The widgets that need a place and some data to be looked at.
void AddControlSamples(Samples& samples);

// Parts of it.
void AddButtonSamples(Samples& samples);
void AddFoldingSamples(Samples& samples);
void AddNotEnoughSpaceSamples(Samples& samples);
void AddTabSamples(Samples& samples);
void AddTextSamples(Samples& samples);

}  // namespace game
