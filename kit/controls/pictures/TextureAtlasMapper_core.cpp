/*
 * Shows a named region of a large picture in the view on the same node. The region comes from a
 * text map, which findAtlas parses once and keeps for all mappers; changeOffset then converts its
 * pixels into a part of the place that the whole picture takes up. The member atlas stays the
 * source for each region, while shown is the picture given to the view.
 */
#include "kit/controls/pictures/TextureAtlasMapper_core.h"

#include <fmt/format.h>

#include <boost/algorithm/string/trim.hpp>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

constexpr size_t LinesAboutAll = 5;
constexpr size_t LinesAboutOne = 7;

/// Reads the two numbers of a line such as "size: 256, 128".
glm::vec2 readPair(const std::string& line) {
  // Without a colon, find returns npos, and adding 1 wraps it to 0, so the whole line is read.
  std::istringstream numbers(line.substr(line.find(':') + 1));
  int x = 0;
  int y = 0;
  char comma = 0;
  if (!(numbers >> x >> comma >> y) || comma != ',') throw std::runtime_error("no two numbers in \"" + line + "\"");
  return {x, y};
}

/// The regions that a file describes; null if the file can't be read, which is logged once. Each file is read only
/// once.
const TextureAtlas* findAtlas(const std::string& file) {
  static std::map<std::string, TextureAtlas> atlases;
  // The entry exists before the file is read. After a failure it stays empty, so later calls
  // return null without reading or logging again.
  const auto [atlas, isNew] = atlases.try_emplace(file);
  if (isNew) {
    try {
      atlas->second = TextureAtlas::FromText(engine::ReadAsset(file).value_or(""));
    } catch (const std::exception& error) {
      DebugLogger_core::LogError(fmt::format("The atlas's map cannot be read: {}: {}", file, error.what()));
    }
  }
  return atlas->second.Textures.empty() ? nullptr : &atlas->second;
}

}  // namespace

TextureAtlas TextureAtlas::FromText(std::string_view text) {
  std::vector<std::string> lines;
  std::istringstream source{std::string(text)};
  for (std::string line; std::getline(source, line);) {
    boost::trim(line);
    if (!line.empty()) lines.push_back(line);
  }
  // Blank lines are already gone. Two regions need 5 + 2 * 7 = 19 lines; 18 are refused.
  if (lines.size() < LinesAboutAll || (lines.size() - LinesAboutAll) % LinesAboutOne != 0) {
    throw std::runtime_error("the map is incomplete");
  }
  TextureAtlas atlas{.Size = readPair(lines[1]), .Textures = {}};
  if (atlas.Size.x <= 0 || atlas.Size.y <= 0) throw std::runtime_error("the map is that of an empty picture");
  for (size_t line = LinesAboutAll; line < lines.size(); line += LinesAboutOne) {
    // The first line of a region is its name, the third its position and the fourth its size.
    atlas.Textures[lines[line]] = {readPair(lines[line + 2]), readPair(lines[line + 3])};
  }
  return atlas;
}

void TextureAtlasMapper_core::changeOffset(std::string_view key) {
  const auto* map = findAtlas(MapFile);
  if (!map) return;
  const auto found = map->Textures.find(key);
  if (found == map->Textures.end()) return DebugLogger_core::LogError(fmt::format("The atlas has no key {}", key));
  auto& view = *GetNode().Find<engine::PictureView>();
  // After the first call the view holds shown. Taking that as the atlas would cut the next region
  // out of the last one.
  if (view.GetPicture() && view.GetPicture() != &shown) atlas = *view.GetPicture();
  const auto& [position, size] = found->second;
  shown = atlas;
  shown.Name = key;
  shown.Size = size;
  // In a map 256 wide and a place of width 1, a region at 64 with width 128 starts at 0.25 and is
  // 0.5 wide.
  const auto scale = atlas.Place.Size / map->Size;
  shown.Place = {atlas.Place.Min + position * scale, size * scale};
  // The view ignores a picture with the same address as before, so it is emptied first.
  view.SetPicture(nullptr);
  view.SetPicture(&shown);
}

}  // namespace game
