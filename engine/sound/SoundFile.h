#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Of all sounds and of the music, so that nothing has to be converted while it plays.
constexpr int SoundRate = 44'100;
constexpr int SoundChannels = 2;

/// The file of a sound or a piece of music. Without one the log gets a line.
std::optional<std::string> ReadSound(std::string_view name);

}  // namespace engine
