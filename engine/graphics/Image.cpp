/*
 * Converts between PNG data and images with four bytes per pixel, using libpng's simplified
 * interface. Failures of libpng are thrown as exceptions that carry its message.
 */
#include "engine/graphics/Image.h"

#include <fmt/format.h>
#include <png.h>

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

constexpr int LargestPngSide = 16384;

}  // namespace

glm::u8vec4 Image::At(int x, int y) const {
  const uint8_t* pixel = &Pixels.at((static_cast<size_t>(y) * Size.x + x) * 4);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

void Image::MultiplyAlpha() {
  for (size_t i = 0; i + 3 < Pixels.size(); i += 4) {
    const unsigned alpha = Pixels[i + 3];
    for (size_t channel = i; channel < i + 3; ++channel) {
      // Adding 127 rounds to the nearest value: 100 at alpha 129 is 50.6 and becomes 51. A second
      // call would darken the colours again.
      Pixels[channel] = static_cast<uint8_t>((Pixels[channel] * alpha + 127) / 255);
    }
  }
}

Image ReadPng(std::string_view bytes) {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&header, bytes.data(), bytes.size())) {
    throw std::runtime_error(fmt::format("not a PNG picture: {}", header.message));
  }
  // The size is checked before memory for the pixels is allocated. Leaving between the two reading
  // steps requires png_image_free, as the first step allocates libpng's state.
  if (std::max(header.width, header.height) > LargestPngSide) {
    png_image_free(&header);
    throw std::runtime_error(fmt::format("a picture of {} x {} is too large", header.width, header.height));
  }
  // Makes libpng convert palettes, greys and missing alpha to RGBA, which the size of the pixel
  // buffer relies on.
  header.format = PNG_FORMAT_RGBA;
  Image image(glm::ivec2(header.width, header.height));
  if (!png_image_finish_read(&header, nullptr, image.Pixels.data(), 0, nullptr)) {
    throw std::runtime_error(fmt::format("damaged PNG picture: {}", header.message));
  }
  return image;
}

void WritePng(const std::filesystem::path& file, const Image& image) {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  header.width = image.Size.x;
  header.height = image.Size.y;
  header.format = PNG_FORMAT_RGBA;
  if (!png_image_write_to_file(&header, file.c_str(), 0, image.Pixels.data(), 0, nullptr)) {
    throw std::runtime_error(fmt::format("{} cannot be written: {}", file.string(), header.message));
  }
}

}  // namespace engine
