#pragma once

#include <filesystem>
#include <optional>

#include "engine/graphics/Image.h"

namespace game {

// Pictures that were downloaded, in files of the data folder.

/// Nothing where there is no file, or no picture in it.
std::optional<engine::Image> LoadTextureFromFile(const std::filesystem::path& file);
/// Throws std::system_error where the file cannot be written.
void SaveTextureToFile(const engine::Image& texture, const std::filesystem::path& file);

}  // namespace game
