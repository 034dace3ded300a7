/*
 * Builds a board's surroundings from two assets of one name: a JSON file with lines and widths,
 * and a PNG whose first three channels become grids of ground values. ReadLandscape parses both
 * before it fills the result, and the margin has to be read before the corner of the grids can be
 * computed. A missing file or key ends in an exception, so a caller never gets half a landscape.
 */
#include "game/cartography/Landscape.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/graphics/Image.h"
#include "engine/storage/Assets.h"

namespace game {
namespace {

constexpr float GroundSpacing = 0.25f;
/// The width of the land that the map shows on each side of the board, in board units. It must be equal to `beside` in
/// tools/boards/source/landscape.mjs.
constexpr float Beside = 9;

std::string readFile(std::string_view name, std::string_view ending) {
  const std::string asset = fmt::format("landscapes/{}.{}", name, ending);
  auto text = engine::ReadAsset(asset);
  if (!text) throw std::runtime_error(asset + " is missing");
  return *std::move(text);
}

std::vector<glm::vec2> pointsOf(const nlohmann::json& list) {
  std::vector<glm::vec2> points;
  for (const auto& point : list) points.emplace_back(point.at(0).get<float>(), point.at(1).get<float>());
  return points;
}

std::vector<Water> watersOf(const nlohmann::json& list) {
  std::vector<Water> waters;
  for (const auto& water : list) waters.push_back({water.at("width"), pointsOf(water.at("points"))});
  return waters;
}

// The grid is centred on the origin, so `corner` needs negative coordinates. Field adds points at
// the far ends, where the picture's edge pixels are repeated: 10 units give 10 * 4 + 2 = 42
// columns, and a picture 41 pixels wide serves column 41 with pixel 40.
Field channelOf(const engine::Image& ground, int channel, const glm::vec2& corner) {
  Field field(corner, -corner, GroundSpacing);
  for (int row = 0; row < field.Rows(); ++row) {
    for (int column = 0; column < field.Columns(); ++column) {
      const int x = std::min(column, ground.Size.x - 1);
      // Picture rows run downwards and field rows upwards, so the last pixel row becomes row 0.
      const int y = std::max(0, ground.Size.y - 1 - row);
      field(column, row) = static_cast<float>(ground.At(x, y)[channel]) / 255;
    }
  }
  return field;
}

}  // namespace

glm::vec2 MapSizeOf(const glm::vec2& boardSize) {
  return boardSize + glm::vec2(2 * Beside, 0);
}

Landscape ReadLandscape(std::string_view name, const glm::vec2& mapSize) {
  const auto file = nlohmann::json::parse(readFile(name, "json"));
  const engine::Image ground = engine::ReadPng(readFile(name, "png"));
  Landscape landscape;
  landscape.Margin = file.at("margin");
  for (const auto& ring : file.at("coast")) landscape.Coast.push_back(pointsOf(ring));
  landscape.Rivers = watersOf(file.at("rivers"));
  landscape.Lakes = watersOf(file.at("lakes"));
  for (const auto& line : file.at("straits")) landscape.Straits.push_back(pointsOf(line));
  // A map of 40 by 20 units with a margin of 2 gives (-22, -12).
  const glm::vec2 corner = -mapSize * 0.5f - landscape.Margin;
  landscape.Mountains = channelOf(ground, 0, corner);
  landscape.Woods = channelOf(ground, 1, corner);
  landscape.Sand = channelOf(ground, 2, corner);
  return landscape;
}

}  // namespace game
