#pragma once

#include <vector>

#include "tools/sounds/Note.h"

namespace sounds {

constexpr int Rate = 44'100;

/// The samples of one note at full loudness. The same note sounds the same in every build.
std::vector<float> Play(const Note& note);

}  // namespace sounds
