#pragma once

#include <filesystem>

namespace sounds {

/// Writes the pieces that play behind the game.
void RecordMusic(const std::filesystem::path& folder);

}  // namespace sounds
