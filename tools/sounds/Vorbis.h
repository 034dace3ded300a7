#pragma once

#include <string>

#include "tools/sounds/StereoSound.h"

namespace sounds {

/// Returns the contents of an Ogg Vorbis file with this sound.
std::string CompressToVorbis(const StereoSound& stereo);

}  // namespace sounds
