#pragma once

#include <array>
#include <vector>

namespace sounds {

/// Samples in a second.
constexpr int Rate = 44'100;

/// What the left and the right ear hear.
using Ears = std::array<std::vector<float>, 2>;

}  // namespace sounds
