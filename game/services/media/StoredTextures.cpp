/*
 * Decodes pictures from bytes or files and writes them back through the save data handler.
 */
#include "game/services/media/StoredTextures.h"

#include <fmt/format.h>

#include "engine/graphics/Jpeg.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

std::optional<engine::Image> ReadTexture(std::string_view bytes, std::string_view source) {
  // No bytes means no picture, which is not worth a warning.
  if (bytes.empty()) return std::nullopt;
  try {
    // The content decides on the format, not the file's extension. Whatever isn't JPEG is tried as
    // PNG, whose reader then reports bad data.
    return engine::IsJpeg(bytes) ? engine::ReadJpeg(bytes) : engine::ReadPng(bytes);
  } catch (const std::exception& error) {
    DebugLogger_core::LogWarning(fmt::format("{} is not shown: {}", source, error.what()));
    return std::nullopt;
  }
}

std::optional<engine::Image> LoadTextureFromFile(const std::filesystem::path& file) {
  return ReadTexture(SaveDataHandler_core::Instance().LoadStringFromFile(file), file.string());
}

void SaveTextureToFile(const engine::Image& texture, const std::filesystem::path& file) {
  // Stored as JPEG whatever the source was, so transparency is lost.
  SaveDataHandler_core::Instance().SaveStringToFile(engine::WriteJpeg(texture), file);
}

}  // namespace game
