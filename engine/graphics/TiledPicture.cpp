#include "engine/graphics/TiledPicture.h"

#include <algorithm>
#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <optional>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/TileSource.h"

namespace engine {

namespace {

/// How many pixels of the screen a tile's pixel may cover before a sharper level is used.
constexpr float MostEnlargedTile = 1.1f;
/// How many levels coarser the tile is that is painted first in place of a missing one. The coarser tile also covers
/// the neighbours of the missing one.
constexpr int StandInLevels = 2;
/// Number of invisible tiles that are kept for later. Each takes a quarter of a megabyte.
constexpr size_t KeptUnseen = 4;

/// The part of the picture that a tile covers, from 0 to 1 and from the top.
Rect partOf(const TilePlace& tile, const glm::ivec2& size) {
  const glm::vec2 length = glm::vec2(TileWorkers::Inside * (1 << tile.Level)) / glm::vec2(size);
  const glm::vec2 from = glm::vec2(tile.Column, tile.Row) * length;
  return {from, glm::min(from + length, glm::vec2(1)) - from};
}

/// The corners of the area on the screen, clockwise from the upper-left one.
using Corners = std::array<glm::vec4, 4>;

bool isVisible(const Corners& clip) {
  const auto areAll = [&](const auto& test) { return std::ranges::all_of(clip, test); };
  return !areAll([](const glm::vec4& at) { return at.x < -at.w; }) &&
         !areAll([](const glm::vec4& at) { return at.x > at.w; }) &&
         !areAll([](const glm::vec4& at) { return at.y < -at.w; }) &&
         !areAll([](const glm::vec4& at) { return at.y > at.w; });
}

/// The longest side of the area on the screen, in pixels. Nullopt if a corner is behind the camera.
std::optional<float> longestSide(const Corners& clip, const glm::vec2& screen) {
  float longest = 0;
  for (size_t corner = 0; corner < clip.size(); ++corner) {
    const glm::vec4& from = clip[corner];
    const glm::vec4& to = clip[(corner + 1) % clip.size()];
    if (from.w <= 0 || to.w <= 0) return std::nullopt;
    longest = std::max(longest, glm::length((glm::vec2(to) / to.w - glm::vec2(from) / from.w) * screen * 0.5f));
  }
  return longest;
}

}  // namespace

struct TiledPicture::Drawing {
  DrawList& List;
  const glm::mat4& Place;
  const Rect& Area;
  const glm::vec4& Color;
  glm::mat4 ToClip;
  /// The missing tiles, each with the number of screen pixels that it would cover.
  std::vector<std::pair<float, TilePlace>> Missing;
};

TiledPicture::TiledPicture(std::shared_ptr<const TileSource> given)
    : source(std::move(given)), size(source->Size()), coarsest(source->LevelCount() - 1), workers(source) {}

TiledPicture::~TiledPicture() = default;

void TiledPicture::Draw(DrawList& list, const glm::mat4& place, const Rect& area, const glm::vec4& color) {
  ++drawings;
  covering = true;
  Drawing drawing{list, place, area, color, list.LayerToClip() * place, {}};
  const glm::ivec2 count = (size / (1 << coarsest) + TileWorkers::Inside - 1) / TileWorkers::Inside;
  for (int row = 0; row < count.y; ++row) {
    for (int column = 0; column < count.x; ++column) {
      const TilePlace tile{coarsest, column, row};
      // The coarsest tiles are needed even when invisible, since the user may look there at any moment.
      if (!find(tile)) {
        drawing.Missing.emplace_back(-1.f, tile);
        covering = false;
      }
      show(drawing, tile);
    }
  }
  // Coarse tiles come first, since they stand in for the others; then those that cover most pixels.
  std::ranges::sort(drawing.Missing, [](const auto& first, const auto& second) {
    return std::pair(-first.second.Level, -first.first) < std::pair(-second.second.Level, -second.first);
  });
  std::vector<TilePlace> places;
  for (const auto& [pixels, tile] : drawing.Missing) {
    if (std::ranges::find(places, tile) == places.end()) places.push_back(tile);
  }
  workers.Ask(std::move(places));
  forgetUnused();
}

void TiledPicture::show(Drawing& drawing, const TilePlace& tile) {
  const Rect part = partOf(tile, size);
  if (part.Size.x <= 0 || part.Size.y <= 0) return;
  const auto at = [&](float x, float y) {
    return drawing.ToClip * glm::vec4(drawing.Area.Min + drawing.Area.Size * glm::vec2(x, 1 - y), 0, 1);
  };
  const glm::vec2 end = part.Max();
  const Corners clip{at(part.Min.x, part.Min.y), at(end.x, part.Min.y), at(end.x, end.y), at(part.Min.x, end.y)};
  if (!isVisible(clip)) return;

  const glm::vec2 pixels = part.Size * glm::vec2(size) / static_cast<float>(1 << tile.Level);
  const auto side = longestSide(clip, drawing.List.Screen());
  const bool isSharp = side && *side <= std::max(pixels.x, pixels.y) * MostEnlargedTile;
  if (tile.Level > 0 && !isSharp) {
    for (const int row : {0, 1}) {
      for (const int column : {0, 1}) {
        show(drawing, {tile.Level - 1, tile.Column * 2 + column, tile.Row * 2 + row});
      }
    }
    return;
  }
  if (!find(tile)) {
    drawing.Missing.emplace_back(side.value_or(0), tile);
    // Invisible tiles aren't requested: when they come into view, a coarser one is shown first.
    for (const int level : {std::min(tile.Level + StandInLevels, coarsest), coarsest}) {
      const int steps = level - tile.Level;
      const TilePlace wider{level, tile.Column >> steps, tile.Row >> steps};
      if (!find(wider)) drawing.Missing.emplace_back(0.f, wider);
    }
  }
  draw(drawing, tile);
}

void TiledPicture::draw(Drawing& drawing, const TilePlace& tile) {
  const Rect part = partOf(tile, size);
  const Rect area{drawing.Area.Min + drawing.Area.Size * glm::vec2(part.Min.x, 1 - part.Max().y),
                  drawing.Area.Size * part.Size};
  for (TilePlace shown = tile; shown.Level <= coarsest; ++shown.Level, shown.Column /= 2, shown.Row /= 2) {
    Tile* found = find(shown);
    if (!found) continue;
    covering &= shown.Level <= tile.Level + StandInLevels;
    const glm::vec2 from = part.Min * glm::vec2(size) / static_cast<float>(1 << shown.Level) -
                           glm::vec2(shown.Column, shown.Row) * static_cast<float>(TileWorkers::Inside);
    const glm::vec2 length = part.Size * glm::vec2(size) / static_cast<float>(1 << shown.Level);
    const float whole = TileWorkers::Size;
    drawing.List.AddPart(found->Surface.get(),
                         {(from + static_cast<float>(TileWorkers::Border)) / whole, length / whole}, drawing.Place,
                         area, drawing.Color);
    return;
  }
  covering = false;
}

TiledPicture::Tile* TiledPicture::find(const TilePlace& place) {
  const auto found = tiles.find(place);
  if (found == tiles.end()) return nullptr;
  found->second.LastUse = drawings;
  return &found->second;
}

bool TiledPicture::TakePainted() {
  return keep(workers.Take());
}

bool TiledPicture::WaitForPainted() {
  return keep(workers.TakeAll());
}

bool TiledPicture::keep(std::vector<std::pair<TilePlace, Image>> painted) {
  for (auto& [place, image] : painted) {
    // The tile's pixels are kept only on the device. If they are lost there, the tile is painted again.
    const auto load = [source = source, place = place, once = std::make_shared<Image>(std::move(image))] {
      return once->Pixels.empty() ? TileWorkers::Paint(*source, place) : std::exchange(*once, Image());
    };
    auto surface = std::make_unique<Texture>(glm::ivec2(TileWorkers::Size), load);
    surface->IsShrunk = false;
    tiles[place] = {std::move(surface), drawings};
  }
  return !painted.empty();
}

void TiledPicture::forgetUnused() {
  std::vector<std::pair<uint64_t, TilePlace>> unseen;
  for (const auto& [place, tile] : tiles) {
    // Tiles of the last frame are kept, since it may not have been drawn yet.
    if (tile.LastUse + 1 < drawings && place.Level < coarsest) unseen.emplace_back(tile.LastUse, place);
  }
  if (unseen.size() <= KeptUnseen) return;
  std::ranges::sort(unseen);
  for (size_t index = 0; index < unseen.size() - KeptUnseen; ++index) tiles.erase(unseen[index].second);
}

}  // namespace engine
