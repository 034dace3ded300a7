// Draws the pictures of the game and packs them into atlases: pack-pictures PICTURES ATLASES

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <future>
#include <glm/common.hpp>
#include <iostream>
#include <memory>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <tuple>
#include <utility>

#include "engine/graphics/Image.h"
#include "engine/graphics/Jpeg.h"
#include "tools/pictures/Drawing.h"
#include "tools/pictures/Maps.h"

namespace {

using engine::Image;

/// A resolution in which pictures are packed. Factor is in pixels per unit; the program loads the atlases by Name.
struct Scale {
  const char* Name;
  int Factor;
  /// Pixels on a side of a page. A page is in memory as soon as one of its pictures is drawn, so pages with large
  /// pictures are small; but more pages also mean more draw calls.
  int PageSize;
  /// Whether only pictures that players look at closely are packed.
  bool IsForCloseViews = false;
};
constexpr Scale Scales[] = {{"1x", 1, 1024}, {"2x", 2, 512}, {"close", 4, 512, true}};
constexpr std::string_view LookedAtClosely[] = {"card_", "forum_", "tile_"};
/// The greatest side of a page in pixels. Phones don't support larger textures.
constexpr int LargestPage = 4096;
/// Groups of pictures that are shown together, by the beginning of their names. Each group has its own pages, so that
/// the first window loads quickly and a game keeps few unused pictures in memory.
constexpr std::string_view SeenTogether[] = {"title_", "promo_", "image_", "ic_map_", "map_",
                                             "tile_",  "card_",  "table_", "forum_",  "fishmarket_"};
/// The gap around each picture in pixels. It's filled with the picture's edge, so that mipmaps don't mix neighbouring
/// pictures.
constexpr int PictureGap = 4;
constexpr int Workers = 4;
constexpr int PaintingQuality = 88;
/// The icon of the window, which is also written to a file of its own for the desktop.
constexpr std::string_view IconName = "window_icon";
constexpr glm::ivec2 IconSize{128};

struct Page {
  glm::ivec2 Size{0};
  std::string File;
};

struct Placed {
  const Drawing* Content;
  glm::ivec2 Size;
  size_t Page;
  glm::ivec2 At;
};

/// Draws a picture with premultiplied alpha, as the program needs it.
Image draw(const Drawing& drawing, const glm::ivec2& size) {
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.x, size.y), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(surface.get()), cairo_destroy);
  drawing.Paint(pen.get(), {0, 0}, size);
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

/// The index of the drawing's group in SeenTogether. Drawings without a group come last.
ptrdiff_t groupOf(const Drawing& drawing) {
  return std::ranges::find_if(SeenTogether, [&](auto prefix) { return drawing.Name.starts_with(prefix); }) -
         std::begin(SeenTogether);
}

glm::ivec2 sizeOf(const Drawing& drawing, int factor) {
  const glm::dvec2 size = glm::dvec2(drawing.Native) * static_cast<double>(factor);
  return size * std::min(1.0, (LargestPage - 2 * PictureGap) / std::max(size.x, size.y));
}

/// Places the drawings on pages, row by row. A drawing that is larger than a page gets its own one.
std::vector<Placed> place(const std::vector<Drawing>& drawings, const Scale& scale, std::vector<Page>& pages) {
  std::vector<Placed> placed;
  glm::ivec2 free{0};
  int rowHeight = 0;
  size_t open = 0;
  bool hasOpen = false;
  ptrdiff_t group = 0;
  for (const Drawing& drawing : drawings) {
    if (std::exchange(group, groupOf(drawing)) != group) hasOpen = false;
    const glm::ivec2 size = sizeOf(drawing, scale.Factor);
    const glm::ivec2 room = size + 2 * PictureGap;
    if (drawing.IsPainting || std::max(room.x, room.y) > scale.PageSize) {
      placed.push_back({&drawing, size, pages.size(), glm::ivec2(PictureGap)});
      pages.push_back({room, fmt::format("{}.{}", pages.size(), drawing.IsPainting ? "jpg" : "png")});
      continue;
    }
    if (free.x + room.x > scale.PageSize) {
      free = {0, free.y + rowHeight};
      rowHeight = 0;
    }
    if (!hasOpen || free.y + room.y > scale.PageSize) {
      open = pages.size();
      hasOpen = true;
      pages.push_back({{}, fmt::format("{}.png", open)});
      free = {0, 0};
      rowHeight = 0;
    }
    placed.push_back({&drawing, size, open, free + PictureGap});
    free.x += room.x;
    rowHeight = std::max(rowHeight, room.y);
    pages[open].Size = glm::max(pages[open].Size, glm::ivec2(free.x, free.y + rowHeight));
  }
  return placed;
}

void copyWithEdges(const Image& image, Image& page, const glm::ivec2& at) {
  const auto pixel = [](const Image& of, int x, int y) { return size_t{4} * (static_cast<size_t>(y) * of.Size.x + x); };
  for (int y = -PictureGap; y < image.Size.y + PictureGap; ++y) {
    const int from = std::clamp(y, 0, image.Size.y - 1);
    const auto* row = &image.Pixels[pixel(image, 0, from)];
    const auto* last = &image.Pixels[pixel(image, image.Size.x - 1, from)];
    std::copy_n(row, size_t{4} * image.Size.x, &page.Pixels[pixel(page, at.x, at.y + y)]);
    for (int x = 1; x <= PictureGap; ++x) {
      std::copy_n(row, 4, &page.Pixels[pixel(page, at.x - x, at.y + y)]);
      std::copy_n(last, 4, &page.Pixels[pixel(page, at.x + image.Size.x - 1 + x, at.y + y)]);
    }
  }
}

void write(const std::filesystem::path& file, const Image& page) {
  if (file.extension() == ".png") return engine::WritePng(file, page);
  std::ofstream(file, std::ios::binary) << engine::WriteJpeg(page, PaintingQuality);
}

/// Draws the pages on several threads, but few enough for the memory.
void drawPages(const std::vector<Placed>& placed, const std::vector<Page>& pages, const std::filesystem::path& folder) {
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t index = next++; index < pages.size(); index = next++) {
      Image page(pages[index].Size);
      for (const Placed& each : placed) {
        if (each.Page == index) copyWithEdges(draw(*each.Content, each.Size), page, each.At);
      }
      write(folder / pages[index].File, page);
    }
  };
  std::vector<std::future<void>> workers;
  for (int i = 0; i < Workers; ++i) workers.push_back(std::async(std::launch::async, work));
  for (auto& worker : workers) worker.get();
}

void pack(std::vector<Drawing> drawings, const Scale& scale, const std::filesystem::path& folder) {
  if (scale.IsForCloseViews) {
    std::erase_if(drawings, [](const Drawing& drawing) {
      return std::ranges::none_of(LookedAtClosely, [&](auto prefix) { return drawing.Name.starts_with(prefix); });
    });
  }
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  std::vector<Page> pages;
  const auto placed = place(drawings, scale, pages);
  nlohmann::json list{{"pages", nlohmann::json::array()}, {"pictures", nlohmann::json::object()}};
  for (const Placed& each : placed) {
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
  drawPages(placed, pages, folder);
  for (const Page& page : pages) {
    list["pages"].push_back({{"file", page.File}, {"size", {page.Size.x, page.Size.y}}});
  }
  std::ofstream(folder / "pictures.json") << list.dump(1) << '\n';
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: pack-pictures PICTURES ATLASES\n";
    return EXIT_FAILURE;
  }
  try {
    auto drawings = ReadDrawings(arguments[1]);
    std::ranges::move(PaintMaps(drawings), std::back_inserter(drawings));
    // Sorting by height fills the rows best; sorting by name makes the order the same in every build.
    std::ranges::sort(drawings, {}, [](const Drawing& drawing) {
      return std::tuple(groupOf(drawing), -drawing.Native.y, drawing.Name);
    });
    const auto icon = std::ranges::find(drawings, IconName, &Drawing::Name);
    if (icon == drawings.end()) throw std::runtime_error(fmt::format("there is no \"{}\"", IconName));
    engine::WritePng(std::filesystem::path(arguments[2]) / fmt::format("{}.png", IconName), draw(*icon, IconSize));
    for (const Scale& scale : Scales) pack(drawings, scale, std::filesystem::path(arguments[2]) / scale.Name);
  } catch (const std::exception& error) {
    std::cerr << "The pictures cannot be packed: " << error.what() << '\n';
    return EXIT_FAILURE;
  }
  return EXIT_SUCCESS;
}
