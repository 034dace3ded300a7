#pragma once

#include <filesystem>

namespace sounds {

/// Writes the short sounds that answer what players do.
void RecordEffects(const std::filesystem::path& folder);

}  // namespace sounds
