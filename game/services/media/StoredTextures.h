#pragma once

#include <filesystem>
#include <optional>
#include <string_view>

#include "engine/graphics/Image.h"

namespace game {

// Downloaded pictures in the data folder.

/// Decodes a picture. If the bytes are no picture, that is logged with `source`, and the result is nullopt.
std::optional<engine::Image> ReadTexture(std::string_view bytes, std::string_view source);
/// Reads a picture; nullopt if there is no file, or no picture in it.
std::optional<engine::Image> LoadTextureFromFile(const std::filesystem::path& file);
/// Writes a picture to a file. Throws std::system_error if that fails.
void SaveTextureToFile(const engine::Image& texture, const std::filesystem::path& file);

}  // namespace game
