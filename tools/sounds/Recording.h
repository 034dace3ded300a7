#pragma once

#include <array>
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

/// Notes played together in a room, as a stereo file. The loudest moment gets the peak, from 0 to 1.
void Record(std::span<const Note> notes, const Room& room, double peak, const std::filesystem::path& file);

}  // namespace sounds
