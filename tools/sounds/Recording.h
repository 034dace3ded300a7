#pragma once

#include <filesystem>

#include "tools/sounds/StereoSound.h"

namespace sounds {

/// The reverberation of a room: its duration and its loudness.
struct Room {
  double Seconds;
  double Loudness;
};

/// Adds the reverberation of a room to a sound, and writes it to a file. `loudness` is the wanted loudness of the file,
/// as LoudnessOf measures it. `silence` is the length of the silence after the sound, in seconds.
void Record(StereoSound stereo, const Room& room, double loudness, const std::filesystem::path& file,
            double silence = 0);

}  // namespace sounds
