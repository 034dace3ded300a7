#pragma once

#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string_view>
#include <vector>

namespace engine {

/// An image in memory: one byte each for red, green, blue and alpha, rows from the top.
struct Image {
  glm::ivec2 Size{0};
  std::vector<uint8_t> Pixels;

  Image() = default;
  explicit Image(const glm::ivec2& size) : Size(size), Pixels(static_cast<size_t>(size.x) * size.y * 4) {}

  /// Colour of a pixel, counted from the upper left corner.
  glm::u8vec4 At(int x, int y) const;
  /// Converts to premultiplied alpha, as textures need it.
  void MultiplyAlpha();
};

/// Reads an image from the bytes of a PNG file. Throws if the bytes are invalid.
Image ReadPng(std::string_view bytes);
/// Writes the image into a PNG file. Throws if the file can't be written.
void WritePng(const std::filesystem::path& file, const Image& image);

}  // namespace engine
