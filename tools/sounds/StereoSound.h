#pragma once

#include <array>
#include <vector>

namespace sounds {

/// The sample rate, in Hertz.
constexpr int Rate = 44'100;

/// A stereo sound: the samples of the left and the right channel.
using StereoSound = std::array<std::vector<float>, 2>;

}  // namespace sounds
