#pragma once

#include <filesystem>

#include "tools/sounds/Ears.h"

namespace sounds {

/// How long a room answers, and how loud.
struct Room {
  double Seconds;
  double Loudness;
};

/// What is played in a room, as a file that is as loud as LoudnessOf tells. Seconds of silence end it.
void Record(Ears ears, const Room& room, double loudness, const std::filesystem::path& file, double silence = 0);

}  // namespace sounds
