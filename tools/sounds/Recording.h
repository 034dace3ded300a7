#pragma once

#include <filesystem>
#include <span>
#include <vector>

#include "tools/sounds/Note.h"

namespace sounds {

/// How long a room answers, and how loud.
struct Room {
  double Seconds;
  double Loudness;
};

/// Notes played together in a room, as a stereo file that is as loud as LoudnessOf tells. Seconds of silence end it.
void Record(std::span<const Note> notes, const Room& room, double loudness, const std::filesystem::path& file,
            double silence = 0);

}  // namespace sounds
