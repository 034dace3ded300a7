// Draws the vector files of the game and packs them into atlases: pack-pictures ASSETS ATLASES
//
// The width and height of a file are its size in units of a screen 1080 units high. Its first element may also carry
// data-border="left bottom right top", the parts that keep their size when the picture is stretched, and
// data-small="height" for a second, smaller picture named "..._small", and data-also="name name" for other names of the
// same pictures.

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <glm/common.hpp>
#include <iostream>
#include <memory>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "engine/graphics/Image.h"

namespace {

using engine::Image;

/// Pixels per unit. The names are those that the program asks for.
struct Scale {
  const char* Name;
  int Factor;
};
constexpr Scale Scales[] = {{"1x", 1}, {"2x", 2}};
constexpr int PageSize = 2048;
/// Around each picture its edge is repeated, so that its smaller copies on the device do not mix with its neighbours.
constexpr int Gap = 4;

struct Drawing {
  std::string Name;
  std::vector<std::string> OtherNames;
  std::string Source;
  glm::ivec2 Native;
  std::vector<float> Border;
};

struct Placed {
  const Drawing* Content;
  glm::ivec2 Size;
  size_t Page;
  glm::ivec2 At;
};

/// The values of an attribute of the first element, which stand between spaces.
template <typename T>
std::vector<T> valuesOf(const std::string& source, const std::string& attribute) {
  const std::string head = source.substr(0, source.find('>', source.find("<svg")));
  const std::string mark = " " + attribute + "=\"";
  const size_t begin = head.find(mark);
  std::vector<T> values;
  if (begin == head.npos) return values;
  std::istringstream text(head.substr(begin + mark.size(), head.find('"', begin + mark.size()) - begin - mark.size()));
  for (T value; text >> value;) values.push_back(value);
  return values;
}

float numberOf(const std::string& source, const std::string& attribute) {
  const auto numbers = valuesOf<float>(source, attribute);
  if (numbers.size() != 1 || numbers[0] <= 0) throw std::runtime_error("its first element needs a " + attribute);
  return numbers[0];
}

std::vector<Drawing> readDrawings(const std::filesystem::path& folder) {
  std::vector<Drawing> drawings;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".svg") continue;
    std::ifstream file(entry.path());
    const std::string source(std::istreambuf_iterator<char>(file), {});
    const std::string name = entry.path().stem();
    try {
      const glm::vec2 size(numberOf(source, "width"), numberOf(source, "height"));
      auto border = valuesOf<float>(source, "data-border");
      if (!border.empty() && border.size() != 4) throw std::runtime_error("a border has four sides");
      border.resize(4);
      auto others = valuesOf<std::string>(source, "data-also");
      drawings.push_back({name, others, source, glm::ivec2(size), border});
      if (!valuesOf<float>(source, "data-small").empty()) {
        const float height = numberOf(source, "data-small");
        const glm::ivec2 small(std::lround(size.x * height / size.y), std::lround(height));
        for (std::string& other : others) other += "_small";
        drawings.push_back({name + "_small", others, source, small, {0, 0, 0, 0}});
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", entry.path().string(), error.what()));
    }
  }
  // High ones first fill the rows best; names make the order the same everywhere.
  std::ranges::sort(drawings, [](const Drawing& first, const Drawing& second) {
    return std::pair(-first.Native.y, first.Name) < std::pair(-second.Native.y, second.Name);
  });
  return drawings;
}

/// Colours stay multiplied by their alpha, as the program wants them.
Image draw(const Drawing& drawing, const glm::ivec2& size) {
  GError* error = nullptr;
  const auto* bytes = reinterpret_cast<const guint8*>(drawing.Source.data());
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(bytes, drawing.Source.size(), &error), g_object_unref);
  if (!handle) throw std::runtime_error(fmt::format("{}: {}", drawing.Name, error->message));
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.x, size.y), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(surface.get()), cairo_destroy);
  const RsvgRectangle area{0, 0, static_cast<double>(size.x), static_cast<double>(size.y)};
  if (!rsvg_handle_render_document(handle.get(), pen.get(), &area, &error)) {
    throw std::runtime_error(fmt::format("{}: {}", drawing.Name, error->message));
  }
  cairo_surface_flush(surface.get());
  Image image(size);
  const int stride = cairo_image_surface_get_stride(surface.get());
  for (int y = 0; y < size.y; ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get()) + y * stride);
    for (int x = 0; x < size.x; ++x) {
      uint8_t* pixel = &image.Pixels[size_t{4} * (y * size.x + x)];
      pixel[0] = row[x] >> 16 & 0xFF;
      pixel[1] = row[x] >> 8 & 0xFF;
      pixel[2] = row[x] & 0xFF;
      pixel[3] = row[x] >> 24;
    }
  }
  return image;
}

/// Fills pages row by row. One that is larger than a page gets its own.
std::vector<Placed> place(const std::vector<Drawing>& drawings, int factor, std::vector<glm::ivec2>& pages) {
  std::vector<Placed> placed;
  glm::ivec2 free{0};
  int rowHeight = 0;
  size_t open = 0;
  bool hasOpen = false;
  for (const Drawing& drawing : drawings) {
    const glm::ivec2 size = drawing.Native * factor;
    const glm::ivec2 room = size + 2 * Gap;
    if (std::max(room.x, room.y) > PageSize) {
      placed.push_back({&drawing, size, pages.size(), glm::ivec2(Gap)});
      pages.push_back(room);
      continue;
    }
    if (free.x + room.x > PageSize) {
      free = {0, free.y + rowHeight};
      rowHeight = 0;
    }
    if (!hasOpen || free.y + room.y > PageSize) {
      open = pages.size();
      hasOpen = true;
      pages.emplace_back(0);
      free = {0, 0};
      rowHeight = 0;
    }
    placed.push_back({&drawing, size, open, free + Gap});
    free.x += room.x;
    rowHeight = std::max(rowHeight, room.y);
    pages[open] = glm::max(pages[open], glm::ivec2(free.x, free.y + rowHeight));
  }
  return placed;
}

void copyWithEdges(const Image& image, Image& page, const glm::ivec2& at) {
  for (int y = -Gap; y < image.Size.y + Gap; ++y) {
    for (int x = -Gap; x < image.Size.x + Gap; ++x) {
      const glm::ivec2 from = glm::clamp(glm::ivec2(x, y), glm::ivec2(0), image.Size - 1);
      std::copy_n(&image.Pixels[size_t{4} * (from.y * image.Size.x + from.x)], 4,
                  &page.Pixels[size_t{4} * ((at.y + y) * page.Size.x + at.x + x)]);
    }
  }
}

void pack(const std::vector<Drawing>& drawings, const Scale& scale, const std::filesystem::path& folder) {
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  std::vector<glm::ivec2> sizes;
  const auto placed = place(drawings, scale.Factor, sizes);
  std::vector<Image> pages(sizes.begin(), sizes.end());
  nlohmann::json list{{"pages", nlohmann::json::array()}, {"pictures", nlohmann::json::object()}};
  for (const Placed& each : placed) {
    copyWithEdges(draw(*each.Content, each.Size), pages[each.Page], each.At);
    std::vector<std::string> names = each.Content->OtherNames;
    names.push_back(each.Content->Name);
    for (const std::string& name : names) {
      if (list["pictures"].contains(name)) throw std::runtime_error(fmt::format("there are two pictures \"{}\"", name));
      list["pictures"][name] = {{"page", each.Page},
                                {"at", {each.At.x, each.At.y}},
                                {"size", {each.Size.x, each.Size.y}},
                                {"native", {each.Content->Native.x, each.Content->Native.y}},
                                {"border", each.Content->Border}};
    }
  }
  for (size_t i = 0; i < pages.size(); ++i) {
    const std::string name = fmt::format("{}.png", i);
    engine::WritePng(folder / name, pages[i]);
    list["pages"].push_back({{"file", name}, {"size", {pages[i].Size.x, pages[i].Size.y}}});
  }
  std::ofstream(folder / "pictures.json") << list.dump(1) << '\n';
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: pack-pictures ASSETS ATLASES\n";
    return EXIT_FAILURE;
  }
  try {
    const auto drawings = readDrawings(arguments[1]);
    for (const Scale& scale : Scales) pack(drawings, scale, std::filesystem::path(arguments[2]) / scale.Name);
  } catch (const std::exception& error) {
    std::cerr << "The pictures cannot be packed: " << error.what() << '\n';
    return EXIT_FAILURE;
  }
  return EXIT_SUCCESS;
}
