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
  /// From where it refers to other files.
  std::filesystem::path File;
  glm::ivec2 Native;
  std::vector<float> Border;
  /// Stands for the file where there is none: paints a picture of that size, in pixels.
  std::function<void(cairo_t* pen, const glm::ivec2& size)> Painted{};
  /// Large, full of small strokes and nowhere transparent: takes a page of its own in a smaller kind of file.
  bool IsPainting = false;

  void Paint(cairo_t* pen, const glm::dvec2& at, const glm::dvec2& size) const;
};

/// With its upper left corner where the pen has its zero.
void PutImage(cairo_t* pen, const engine::Image& image);

/// All of a folder but its folder "parts", which holds what pictures share.
std::vector<Drawing> ReadDrawings(const std::filesystem::path& folder);
