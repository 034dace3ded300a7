#pragma once

#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels in memory: red, green, blue, alpha, a byte each, rows from the top.
struct Image {
  glm::ivec2 Size{0};
  std::vector<uint8_t> Pixels;

  Image() = default;
  explicit Image(const glm::ivec2& size) : Size(size), Pixels(static_cast<size_t>(size.x) * size.y * 4) {}

  /// Colour of a pixel, counted from the upper left corner.
  glm::u8vec4 At(int x, int y) const;
  /// Colours are multiplied by their alpha, as the textures want them.
  void MultiplyAlpha();
};

/// Throws where the bytes are no picture.
Image ReadPng(std::string_view bytes);
/// Throws where the file cannot be written.
void WritePng(const std::filesystem::path& file, const Image& image);

}  // namespace engine
