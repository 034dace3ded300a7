#pragma once

namespace game {

class Samples;

/// Adds samples of all widgets in this folder to the program `kit-views`.
void AddControlSamples(Samples& samples);

// AddControlSamples calls these functions.
void AddButtonSamples(Samples& samples);
void AddFoldingSamples(Samples& samples);
void AddNotEnoughSpaceSamples(Samples& samples);
void AddTabSamples(Samples& samples);
void AddTextSamples(Samples& samples);

}  // namespace game
