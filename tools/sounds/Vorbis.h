#pragma once

#include <string>

#include "tools/sounds/Ears.h"

namespace sounds {

/// As an Ogg Vorbis file.
std::string CompressToVorbis(const Ears& ears);

}  // namespace sounds
