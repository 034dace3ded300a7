#pragma once

#include <cairo.h>

#include <filesystem>
#include <functional>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/graphics/Image.h"

/// A vector file of a picture, or one that the program paints.
///
/// Its width and height are its size in units of a screen 1080 units high. Its first element may also carry
/// data-border="left bottom right top", the parts that keep their size when the picture is stretched,
/// data-small="height" for a second, smaller picture named "..._small", and data-also="name name" for other names of
/// the same pictures.
struct Drawing {
  std::string Name;
  std::vector<std::string> OtherNames;
  std::string Source;
  /// The path of the file. References to other files are relative to it.
  std::filesystem::path File;
  glm::ivec2 Native;
  std::vector<float> Border;
  /// Paints a picture that has no file. `size` is in pixels.
  std::function<void(cairo_t* pen, const glm::ivec2& size)> Painted{};
  /// Whether the picture is large, detailed and opaque. It then gets its own page, as a JPEG.
  bool IsPainting = false;

  void Paint(cairo_t* pen, const glm::dvec2& at, const glm::dvec2& size) const;
};

/// Paints an image with its upper left corner at the pen's origin.
void PutImage(cairo_t* pen, const engine::Image& image);

/// Reads all drawings of a folder, except its folder "parts" with the parts that drawings share.
std::vector<Drawing> ReadDrawings(const std::filesystem::path& folder);
