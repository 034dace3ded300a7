#pragma once

#include <filesystem>
#include <optional>
#include <string_view>

#include "engine/graphics/Image.h"

namespace game {

// Pictures that were downloaded, in files of the data folder.

/// Nothing where the bytes are no picture; the log then names their source.
std::optional<engine::Image> ReadTexture(std::string_view bytes, std::string_view source);
/// Nothing where there is no file, or no picture in it.
std::optional<engine::Image> LoadTextureFromFile(const std::filesystem::path& file);
/// Throws std::system_error where the file cannot be written.
void SaveTextureToFile(const engine::Image& texture, const std::filesystem::path& file);

}  // namespace game
