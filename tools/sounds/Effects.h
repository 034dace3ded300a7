#pragma once

#include <filesystem>

namespace sounds {

/// Writes the sound effects of the game to a folder.
void RecordEffects(const std::filesystem::path& folder);

}  // namespace sounds
