#pragma once

#include <array>
#include <string>
#include <vector>

namespace sounds {

/// The left and the right ear's samples as an Ogg Vorbis file.
std::string CompressToVorbis(const std::array<std::vector<float>, 2>& ears);

}  // namespace sounds
