#include "tools/pictures/World.h"

#include <glm/geometric.hpp>
#include <memory>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/storage/Assets.h"
#include "tools/pictures/Lettering.h"
#include "tools/pictures/PaintedMap.h"

namespace {

constexpr glm::ivec2 Size{1920, 1080};
/// What is seen, in units of the map.
constexpr glm::dvec2 Extent{96, 54};
/// The menu covers what lies left of it.
constexpr float MenuEnd = -22.5f;
/// The compass rose is not cut.
constexpr float RoseEnd = 25.5f;

/// How the names of different things are set.
struct Style {
  std::string_view Kind;
  glm::dvec3 Color;
  double Strength;
  bool Slanted;
};
constexpr Style Styles[] = {{"province", {0.24, 0.14, 0.08}, 0.85, false},
                            {"land", {0.45, 0.34, 0.22}, 0.6, false},
                            {"sea", {0.13, 0.3, 0.34}, 0.75, true}};

game::BoardFile boardOf(const nlohmann::json& world) {
  game::BoardFile board;
  board.Size = {world.at("size").at(0), world.at("size").at(1)};
  for (const auto& entry : world.at("provinces")) {
    game::BoardProvince& province = board.Provinces.emplace_back();
    province.Colors[0] = static_cast<uint32_t>(std::stoul(entry.at("color").get<std::string>().substr(1), nullptr, 16));
    for (const auto& ring : entry.at("area")) {
      auto& outline = province.Area.emplace_back();
      for (const auto& point : ring) outline.emplace_back(point.at(0).get<float>(), point.at(1).get<float>());
    }
  }
  return board;
}

std::vector<Lettering> namesOf(const nlohmann::json& world) {
  std::vector<Lettering> names;
  for (const auto& entry : world.at("names")) {
    const auto kind = entry.at("kind").get<std::string>();
    const auto style = std::ranges::find(Styles, kind, &Style::Kind);
    if (style == std::end(Styles)) throw std::runtime_error("no names of the kind " + kind);
    const auto& at = entry.at("at");
    names.push_back({entry.at("text"),
                     {at.at(0), -at.at(1).get<double>()},
                     entry.at("letters"),
                     entry.at("spacing"),
                     entry.at("turn"),
                     entry.at("bend"),
                     style->Color,
                     style->Strength,
                     style->Slanted});
  }
  return names;
}

/// Names lie on quiet ground, and nothing of worth under the menu.
void clearGround(game::Survey& survey, const std::vector<Lettering>& names) {
  std::vector<glm::vec3> letters;  // with their radius
  for (const Lettering& name : names) {
    for (const glm::dvec2& place : name.Places()) letters.emplace_back(place.x, -place.y, name.Height * 0.75);
  }
  survey.Calm.Change([&](const glm::vec2& point, float calm) {
    if (point.x < MenuEnd || std::abs(point.y) > RoseEnd) return 1.0f;
    for (const glm::vec3& letter : letters) {
      calm = std::max(calm, 1 - game::Smooth(0, 0.7f, glm::distance(point, glm::vec2(letter)) - letter.z));
    }
    return calm;
  });
}

}  // namespace

Drawing PaintWorld() {
  const auto text = engine::ReadAsset("landscapes/World.json");
  if (!text) throw std::runtime_error("landscapes/World.json is missing");
  const auto world = nlohmann::json::parse(*text);
  const auto names = namesOf(world);
  const game::BoardFile board = boardOf(world);
  game::Survey survey(board, game::ReadLandscape("World", board.Size));
  clearGround(survey, names);
  const auto map = std::make_shared<const PaintedMap>(board, std::move(survey));

  Drawing drawing{"menu_map", {}, {}, {}, Size, {0, 0, 0, 0}};
  drawing.Painted = [map, names](cairo_t* pen, const glm::ivec2& pixels) {
    map->Paint(pen, pixels, Extent);
    for (const Lettering& name : names) name.Draw(pen);
  };
  drawing.IsPainting = true;
  return drawing;
}
