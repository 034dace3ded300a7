#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The sample rate, in hertz, and the channels of all sounds and music, so that nothing has to be converted while
/// playing.
constexpr int SoundRate = 44'100;
constexpr int SoundChannels = 2;

/// Reads the file of a sound or a piece of music. If there is no such file, a line is logged and nullopt is returned.
std::optional<std::string> ReadSound(std::string_view name);

}  // namespace engine
