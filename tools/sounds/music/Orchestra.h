#pragma once

#include <filesystem>
#include <span>

#include "tools/sounds/StereoSound.h"
#include "tools/sounds/music/Performance.h"

namespace sounds {

/// Plays tones with recorded instruments, which a file in the format SoundFont 2 holds.
StereoSound Play(std::span<const Tone> tones, const std::filesystem::path& instruments);

}  // namespace sounds
