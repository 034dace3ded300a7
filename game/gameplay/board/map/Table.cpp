#include "game/gameplay/board/map/Table.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/places/PlaceParts.h"

namespace game {

namespace {

/// The width of the wood picture in units of the canvas. The picture is repeated over the table.
constexpr float WoodSize = 640;

/// The position of the lamp in units of the canvas. It is in the upper left, because the mountains on the map are lit
/// from there.
constexpr glm::vec2 Lamp(-700, 900);
constexpr float LightReach = 2600;
constexpr float Brightest = 1.3f;
constexpr float Darkest = 0.5f;

struct Thing {
  const char* Picture;
  /// A point at the edge of the map. -1 and 1 stand for opposite edges, and 0 for the middle.
  glm::vec2 Edge;
  /// The distance of the object from that point, in board units.
  glm::vec2 Beside;
  float Turn;
};
constexpr Thing Things[] = {
    {"table_tablet", {-1, 0.55f}, {-7.2f, 0}, 7}, {"table_coins", {-1, -0.72f}, {-5.4f, 0}, 0},
    {"table_lamp", {1, 0.6f}, {6.6f, 0}, -20},    {"table_scrolls", {1, -0.55f}, {6.8f, 0}, 62},
    {"table_coins", {0.35f, -1}, {0, -5}, 140},   {"table_scrolls", {-0.4f, -1}, {0, -4.8f}, -4},
};

float lightAt(const glm::vec2& point) {
  const float part = glm::distance(point, Lamp) / LightReach;
  return glm::mix(Darkest, Brightest, std::exp(-part * part));
}

}  // namespace

void Table::SetMapSize(const glm::vec2& map) {
  covered = map * UnitsPerBoardUnit;
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  for (const Thing& thing : Things) {
    auto& picture = AddPart(GetNode(), thing.Picture, thing.Picture, {}, {});
    picture.SetNativeSize();
    picture.GetRectangle().SetAnchoredPosition(covered * 0.5f * thing.Edge + thing.Beside * UnitsPerBoardUnit);
    picture.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(thing.Turn), glm::vec3(0, 0, 1)));
  }
  markChanged();
}

void Table::Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4&) {
  const engine::Rect whole = GetRectangle().LocalRect();
  const glm::vec2 low = -covered * 0.5f;
  const glm::vec2 high = covered * 0.5f;
  const glm::vec2 end = whole.Max();
  drawBoards(list, place, {whole.Min, {whole.Size.x, low.y - whole.Min.y}});
  drawBoards(list, place, {{whole.Min.x, high.y}, {whole.Size.x, end.y - high.y}});
  drawBoards(list, place, {{whole.Min.x, low.y}, {low.x - whole.Min.x, covered.y}});
  drawBoards(list, place, {{high.x, low.y}, {end.x - high.x, covered.y}});
}

void Table::drawBoards(engine::DrawList& list, const glm::mat4& place, const engine::Rect& area) const {
  const auto& wood = GetScene().Service<engine::Pictures>().Find("table_wood");
  const glm::vec2 first = glm::floor(area.Min / WoodSize) * WoodSize;
  for (float y = first.y; y < area.Max().y; y += WoodSize) {
    for (float x = first.x; x < area.Max().x; x += WoodSize) {
      const glm::vec2 from(x, y);
      const glm::vec2 low = glm::max(from, area.Min);
      const glm::vec2 high = glm::min(from + WoodSize, area.Max());
      const auto corner = [&](const glm::vec2& point) {
        const glm::vec2 part = (point - from) / WoodSize;
        return engine::DrawList::Corner{place * glm::vec4(point, 0, 1),
                                        wood.Place.Min + wood.Place.Size * glm::vec2(part.x, 1 - part.y),
                                        {glm::vec3(lightAt(point)), 1}};
      };
      const engine::DrawList::Corner corners[] = {corner(low), corner({high.x, low.y}), corner(high),
                                                  corner({low.x, high.y})};
      constexpr uint16_t Indices[] = {0, 1, 2, 0, 2, 3};
      list.AddMesh(wood.Surface, corners, Indices);
    }
  }
}

}  // namespace game
