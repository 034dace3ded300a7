#include "game/gameplay/board/arrows/ArrowsController.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/BoardTags.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr float ArrowSize = 76;
/// Longer than wide, so that the tip can't be taken for one of the other two corners.
constexpr glm::vec2 HeadSize{104, 58};
constexpr float BadgeSize = 36;
/// The distance between two arrows, in pixels, below which they become one arrow.
constexpr float CrowdDistance = 30;
/// The distance from the edge of the screen up to which a place outside of it gets no arrow, in pixels.
constexpr float Border = 60;
/// Angles in radians by which an arrow is moved along the edge so that it doesn't cover a city. They are tried in this
/// order.
constexpr float StepsAside[] = {0, 0.25f, -0.25f, 0.5f, -0.5f, 0.75f, -0.75f};

/// Where arrows have room, in pixels: in the clear area, and below it as far as the cards of the hand.
struct Room {
  engine::Rect Clear, AboveHand;
};

/// The point where a line in this direction, drawn from the middle of the clear area, crosses the edge of the area. At
/// the lower edge, the point moves down to the cards.
glm::vec2 edgePoint(const Room& room, const glm::vec2& direction) {
  const glm::vec2 steps = room.Clear.Size * 0.5f / glm::max(glm::abs(direction), 0.001f);
  const glm::vec2 point = room.Clear.Center() + direction * std::min(steps.x, steps.y);
  const glm::vec2 below(point.x, room.AboveHand.Min.y);
  return direction.y < 0 && steps.y < steps.x && room.AboveHand.Contains(below) ? below : point;
}

/// Whether a place is on the screen, or only a little outside of it.
bool isSeen(const engine::Camera& camera, const glm::vec3& place) {
  const glm::vec3 pixel = camera.WorldToScreen(place);
  const glm::vec2 size = camera.GetScene().Service<engine::Screen>().Size();
  return pixel.z > 0 && engine::Rect{glm::vec2(-Border), size + 2 * Border}.Contains(pixel);
}

/// The positions of all cities on the screen, in pixels. They are moved down a little, so that arrows don't cover names
/// and prices either.
std::vector<glm::vec2> citiesOn(const engine::Camera& camera, float arrowSize) {
  std::vector<glm::vec2> places;
  const auto* board = camera.GetScene().Find<BoardTag>();
  if (!board) return places;
  for (const auto* city : board->CitiesTags()) {
    const glm::vec2 middle(camera.WorldToScreen(city->GetTransform().Position()));
    places.push_back(middle - glm::vec2(0, arrowSize * 0.3f));
  }
  return places;
}

/// The position of an arrow at the edge of the room, in the direction `way`. It is moved along the edge if it would
/// cover a city.
glm::vec2 placeFor(const Room& room, const glm::vec2& way, const std::vector<glm::vec2>& cities, float size) {
  const float angle = std::atan2(way.y, way.x);
  for (const float aside : StepsAside) {
    const glm::vec2 place = edgePoint(room, {std::cos(angle + aside), std::sin(angle + aside)});
    const auto isHidden = [&](const glm::vec2& city) { return glm::distance(city, place) < size; };
    if (std::ranges::none_of(cities, isHidden)) return place;
  }
  return edgePoint(room, glm::normalize(way));
}

}  // namespace

void ArrowsController::OnCreated() {
  Listen(Camera->OnCameraDimensionChanged, &ArrowsController::refresh);
}

void ArrowsController::Setup(const std::vector<glm::vec3>& positions) {
  targets = positions;
  refresh();
}

void ArrowsController::refresh() {
  struct Sign {
    glm::vec2 At;
    glm::vec2 Direction;
    int Count = 1;
  };
  std::vector<Sign> signs;
  const float size = ArrowSize * GetTransform().Scale().x;
  const engine::Rect clear = Camera->ClearArea();
  const auto hand = GetRectangle().WorldCorners();
  const glm::vec2 cards(hand[0].x, hand[0].y + LoweredHandHeight * GetTransform().Scale().y);
  const auto within = [size](const engine::Rect& area) {
    return engine::Rect{area.Min + size * 0.5f, area.Size - size};
  };
  const Room room{within(clear), within({cards, glm::vec2(hand[2].x, clear.Max().y) - cards})};
  std::vector<glm::vec2> cities;
  for (const auto& target : targets) {
    if (isSeen(*Camera->Camera, target)) continue;
    if (cities.empty()) cities = citiesOn(*Camera->Camera, size);
    const glm::vec2 way = glm::vec2(target) - Camera->PointAt(room.Clear.Center());
    if (way == glm::vec2(0)) continue;
    const glm::vec2 at = placeFor(room, way, cities, size);
    const Sign sign{at, glm::vec2(target) - Camera->PointAt(at)};
    const auto isNear = [&](const Sign& other) { return glm::distance(other.At, sign.At) < CrowdDistance; };
    const auto crowd = std::ranges::find_if(signs, isNear);
    if (crowd == signs.end()) {
      signs.push_back(sign);
    } else {
      ++crowd->Count;
    }
  }
  while (arrows.size() < signs.size()) arrows.push_back(addArrow());
  for (size_t i = 0; i < arrows.size(); ++i) {
    arrows[i].Node->SetActive(i < signs.size());
    if (i >= signs.size()) continue;
    arrows[i].Node->GetTransform().SetPosition({signs[i].At, 0});
    const float angle = std::atan2(signs[i].Direction.y, signs[i].Direction.x);
    arrows[i].Head->GetTransform().SetLocalRotation(glm::angleAxis(angle, glm::vec3(0, 0, 1)));
    arrows[i].Badge->SetActive(signs[i].Count > 1);
    arrows[i].Count->SetText(std::to_string(signs[i].Count));
  }
}

ArrowsController::Arrow ArrowsController::addArrow() {
  engine::Node& node = look::AddBox(GetNode(), "Arrow", glm::vec2(ArrowSize)).GetNode();
  auto& head = AddPart(node, "Head", "arrow", HeadSize, {0, 0});
  head.SetKeepsAspect(false);
  engine::Node& badge = AddPart(node, "Badge", "circle", glm::vec2(BadgeSize), glm::vec2(ArrowSize * 0.36f)).GetNode();
  return {node, head.GetNode(), badge, AddName(badge, "", 24, {0, 0})};
}

}  // namespace game
