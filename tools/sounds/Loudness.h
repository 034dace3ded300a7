#pragma once

#include "tools/sounds/StereoSound.h"

namespace sounds {

/// The perceived loudness of the loudest moment, in decibels. 0 is as loud as a file can be; 10 less sounds half as
/// loud.
double LoudnessOf(const StereoSound& stereo);

}  // namespace sounds
