#pragma once

#include <string>

#include "tools/sounds/Ears.h"

namespace sounds {

/// Returns the contents of an Ogg Vorbis file with this sound.
std::string CompressToVorbis(const Ears& ears);

}  // namespace sounds
