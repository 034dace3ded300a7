/*
 * Reads SVG files into drawings and paints drawings with cairo. ReadDrawings takes sizes, borders
 * and names from the text of the first tag, without an XML parser, and keeps the whole source.
 * Paint gives that source to librsvg anew at each call, or calls the drawing's own function if it
 * has one. Failures become exceptions that name the file or the drawing.
 */
#include "tools/pictures/Drawing.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <cmath>
#include <cstring>
#include <fstream>
#include <glm/common.hpp>
#include <memory>
#include <sstream>
#include <stdexcept>

namespace {

/// The values of an attribute of the first element. They are separated by spaces.
template <typename T>
std::vector<T> valuesOf(const std::string& source, const std::string& attribute) {
  // Everything up to the first '>' after "<svg", so a value in this tag must not contain that
  // character.
  const std::string head = source.substr(0, source.find('>', source.find("<svg")));
  // The space in front keeps "width" from matching inside "stroke-width". The attribute must
  // follow a space and use double quotes.
  const std::string mark = " " + attribute + "=\"";
  const size_t begin = head.find(mark);
  std::vector<T> values;
  if (begin == head.npos) return values;
  std::istringstream text(head.substr(begin + mark.size(), head.find('"', begin + mark.size()) - begin - mark.size()));
  // Ends at the first text that is not a T: as floats, "4 4 8 8" gives four values and "100%"
  // gives 100.
  for (T value; text >> value;) values.push_back(value);
  return values;
}

// Demands exactly one value above zero, since sizes are later used as divisors.
float numberOf(const std::string& source, const std::string& attribute) {
  const auto numbers = valuesOf<float>(source, attribute);
  if (numbers.size() != 1 || numbers[0] <= 0) throw std::runtime_error("its first element needs a " + attribute);
  return numbers[0];
}

/// Converts a pixel to the byte order of cairo. Both have premultiplied alpha.
uint32_t cairoPixel(const uint8_t* pixel) {
  // Cairo keeps a pixel as one 32-bit number with alpha in the highest byte. Shifts build it on
  // machines of either byte order: the bytes 10 20 30 ff become 0xff102030.
  return uint32_t{pixel[3]} << 24 | uint32_t{pixel[0]} << 16 | uint32_t{pixel[1]} << 8 | uint32_t{pixel[2]};
}

template <typename T>
using Held = std::unique_ptr<T, decltype(&g_object_unref)>;

}  // namespace

// Copies the image into a surface of its own. The pen keeps its own reference to that surface as
// its source, so it may be released here.
void PutImage(cairo_t* pen, const engine::Image& image) {
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, image.Size.x, image.Size.y), cairo_surface_destroy);
  const int stride = cairo_image_surface_get_stride(surface.get());
  for (int y = 0; y < image.Size.y; ++y) {
    // Cairo may pad its rows, so they are found by the stride and not by the width.
    uint8_t* row = cairo_image_surface_get_data(surface.get()) + static_cast<ptrdiff_t>(y) * stride;
    for (int x = 0; x < image.Size.x; ++x) {
      const uint32_t pixel = cairoPixel(&image.Pixels[(static_cast<size_t>(y) * image.Size.x + x) * 4]);
      std::memcpy(row + 4 * x, &pixel, sizeof(pixel));
    }
  }
  // Cairo must be told of pixels that were written past its own functions, before it uses the
  // surface.
  cairo_surface_mark_dirty(surface.get());
  cairo_set_source_surface(pen, surface.get(), 0, 0);
  cairo_paint(pen);
}

// The order of the result is that of the directory iterator, which is unspecified. Callers who
// need an order must sort.
std::vector<Drawing> ReadDrawings(const std::filesystem::path& folder) {
  std::vector<Drawing> drawings;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    const auto& path = entry.path();
    if (path.extension() != ".svg" || path.parent_path().filename() == "parts") continue;
    std::ifstream file(path);
    const std::string source(std::istreambuf_iterator<char>(file), {});
    const std::string name = path.stem();
    try {
      const glm::vec2 size(numberOf(source, "width"), numberOf(source, "height"));
      auto border = valuesOf<float>(source, "data-border");
      if (!border.empty() && border.size() != 4) throw std::runtime_error("a border has four sides");
      // Without the attribute, all four sides become 0.
      border.resize(4);
      auto others = valuesOf<std::string>(source, "data-also");
      drawings.push_back({name, others, source, path, glm::ivec2(size), border});
      if (!valuesOf<float>(source, "data-small").empty()) {
        // The width follows from the height: 300 by 200 with data-small="50" gives 75 by 50. The
        // large drawing is already stored, so the names can now be changed for the small one.
        const float height = numberOf(source, "data-small");
        const glm::ivec2 small(std::lround(size.x * height / size.y), std::lround(height));
        for (std::string& other : others) other += "_small";
        drawings.push_back({name + "_small", others, source, path, small, {0, 0, 0, 0}});
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", path.string(), error.what()));
    }
  }
  return drawings;
}

void Drawing::Paint(cairo_t* pen, const glm::dvec2& at, const glm::dvec2& size) const {
  if (Painted) {
    cairo_save(pen);
    cairo_translate(pen, at.x, at.y);
    // Rounded up to whole pixels, so that the painted picture covers the whole area: 47.2 becomes
    // 48.
    Painted(pen, glm::ceil(size));
    cairo_restore(pen);
    return;
  }
  // The stream reads Source without copying it. This holds because the document is loaded
  // synchronously, while the drawing still exists.
  const Held<GInputStream> stream(
      g_memory_input_stream_new_from_data(Source.data(), static_cast<gssize>(Source.size()), nullptr), g_object_unref);
  const Held<GFile> base(g_file_new_for_path(File.c_str()), g_object_unref);
  GError* error = nullptr;
  const Held<RsvgHandle> handle(
      rsvg_handle_new_from_stream_sync(stream.get(), base.get(), RSVG_HANDLE_FLAGS_NONE, nullptr, &error),
      g_object_unref);
  const RsvgRectangle area{at.x, at.y, size.x, size.y};
  cairo_save(pen);
  cairo_rectangle(pen, at.x, at.y, size.x, size.y);
  // Keeps parts of the document that reach beyond its edges off the neighbouring pictures.
  cairo_clip(pen);
  if (!handle || !rsvg_handle_render_document(handle.get(), pen, &area, &error)) {
    throw std::runtime_error(fmt::format("{}: {}", Name, error->message));
  }
  cairo_restore(pen);
}
