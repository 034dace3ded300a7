#include "game/learning/tutorial/Spotlights.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/vector_relational.hpp>

#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The distance between the edge of the picture and the frame that is drawn in it.
constexpr float FrameMargin = 24;
constexpr float SmallestSize = 40;
constexpr glm::vec2 ArrowSize{64, 64};
constexpr float ArrowGap = 22;
constexpr float Hop = 9;
constexpr double HopTime = 0.9;

/// A side of the target where its arrow may stand, and how far the arrow is turned there.
struct Side {
  glm::vec2 Way;
  float Degrees;
};
constexpr Side Left{{-1, 0}, 0};
constexpr Side Right{{1, 0}, 180};
constexpr Side Above{{0, 1}, -90};
constexpr Side Below{{0, -1}, 90};

/// The area that a node covers on the layer, in units of the layer.
engine::Rect placeOn(const engine::Rectangle& layer, const engine::Node& target) {
  const auto& own = layer.GetNode().FindAbove<engine::Canvas>()->Root();
  const auto& other = target.FindAbove<engine::Canvas>()->Root();
  glm::vec2 low(std::numeric_limits<float>::max()), high(-low);
  for (const auto& corner : engine::Rectangle::Find(target)->WorldCorners()) {
    const glm::vec2 point = own.FromScreen(layer, other.ToScreen(corner)).value_or(glm::vec2(0));
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  // The cards of the hand reach below the screen.
  const auto screen = layer.LocalRect();
  low = glm::clamp(low, screen.Min, screen.Max());
  high = glm::clamp(high, screen.Min, screen.Max());
  return {low, high - low};
}

/// The area of a target without the part that its cover hides.
engine::Rect visiblePlaceOn(const engine::Rectangle& layer, const Spotlight& light) {
  auto area = placeOn(layer, *light.Target);
  if (light.Cover) area.Size.x = std::min(area.Size.x, placeOn(layer, *light.Cover).Min.x - area.Min.x);
  return area;
}

bool overlap(const engine::Rect& one, const engine::Rect& other) {
  return glm::all(glm::lessThan(one.Min, other.Max())) && glm::all(glm::lessThan(other.Min, one.Max()));
}

/// Whether a neighbour of the target, below the same parent, covers a point.
bool isNeighbourAt(const engine::Rectangle& layer, const engine::Node& target, const glm::vec2& point) {
  return std::ranges::any_of(target.Parent()->Children(), [&](const engine::Node* other) {
    return other != &target && other->IsActive() && placeOn(layer, *other).Contains(point);
  });
}

}  // namespace

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right) {
  left.insert(left.end(), right.begin(), right.end());
  return left;
}

glm::vec2 Spotlights::MiddleOf(const Spotlight& light) const {
  const glm::vec3 middle(visiblePlaceOn(GetRectangle(), light).Center(), 0);
  return GetNode().FindAbove<engine::Canvas>()->ToScreen(GetTransform().PointToWorld(middle));
}

bool Spotlights::WereClicked() {
  const auto& canvas = GetNode().FindAbove<engine::Canvas>()->Root();
  const auto isAt = [&](const glm::vec2& pixel) {
    const auto point = canvas.FromScreen(GetRectangle(), pixel);
    return point && std::ranges::any_of(shown, [&](const Spotlight& light) {
             return visiblePlaceOn(GetRectangle(), light).Contains(*point);
           });
  };
  bool wereClicked = false;
  for (const auto& event : GetScene().Service<engine::Input>().Events()) {
    const auto* pointer = std::get_if<engine::PointerEvent>(&event);
    if (!pointer || pointer->Button != engine::MouseButton::Left) continue;
    if (pointer->What == engine::PointerEvent::Kind::Down) pressed = pointer->Position;
    const bool isClick =
        pointer->What == engine::PointerEvent::Kind::Up &&
        glm::distance(pressed, pointer->Position) < GetScene().Service<engine::Pointers>().DragThreshold;
    wereClicked |= isClick && isAt(pointer->Position);
  }
  return wereClicked;
}

void Spotlights::Show(const std::vector<Spotlight>& lights) {
  shown = lights;
  while (frames.size() < lights.size()) frames.push_back(addFrame());
  for (size_t i = 0; i < frames.size(); ++i) {
    const bool isUsed = i < lights.size();
    frames[i].Light->GetNode().SetActive(isUsed);
    frames[i].Arrow->GetNode().SetActive(isUsed && lights[i].IsToPress && !lights[i].Raised && !lights[i].IsAmongWords);
    if (isUsed) place(frames[i], lights[i]);
  }
}

Spotlights::Frame Spotlights::addFrame() {
  auto& light = look::AddPicture(GetNode(), "Light", "spotlight");
  light.SetKeepsAspect(false);
  light.SetFillsCenter(false);
  auto& arrow = look::AddPicture(GetNode(), "Arrow", "arrow");
  arrow.GetRectangle().SetSizeDelta(ArrowSize);
  for (auto* view : {&light, &arrow}) view->SetTakesHits(false);
  return {light, arrow};
}

void Spotlights::place(Frame& frame, const Spotlight& light) const {
  // Nothing covers a raised target.
  const auto area = light.Raised ? placeOn(GetRectangle(), *light.Raised) : visiblePlaceOn(GetRectangle(), light);
  const glm::vec2 size = glm::max(area.Size, glm::vec2(SmallestSize));
  frame.Light->GetRectangle().SetAnchoredPosition(area.Center());
  frame.Light->GetRectangle().SetSizeDelta(size + 2 * FrameMargin);
  frame.Light->SetAlpha(0.8f + 0.2f * swing());
  if (frame.Arrow->GetNode().IsActive()) placeArrow(*frame.Arrow, light, {area.Center() - size * 0.5f, size});
}

float Spotlights::swing() const {
  return static_cast<float>(std::sin(GetScene().GetClock().Time() * 2 * M_PI / HopTime));
}

/// Places the arrow beside its target, on the first side where it is on the screen and covers no other target.
void Spotlights::placeArrow(engine::PictureView& arrow, const Spotlight& light, const engine::Rect& area) const {
  // There are texts above buttons, so their arrows stand beside or below them.
  const bool isButton = area.Size.x > 2 * area.Size.y;
  const auto sides = isButton ? std::array{Left, Right, Below, Above} : std::array{Above, Below, Left, Right};
  const glm::vec2 distance = area.Size * 0.5f + ArrowGap + ArrowSize * 0.5f;
  const auto isFree = [&](const Side& side) {
    const engine::Rect place{area.Center() + side.Way * distance - ArrowSize * 0.5f, ArrowSize};
    return GetRectangle().LocalRect().Contains(place.Min) && GetRectangle().LocalRect().Contains(place.Max()) &&
           !(isButton && isNeighbourAt(GetRectangle(), *light.Target, place.Center())) &&
           std::ranges::none_of(shown, [&](const Spotlight& other) {
             return other.Target != light.Target && overlap(visiblePlaceOn(GetRectangle(), other), place);
           });
  };
  const auto* free = std::ranges::find_if(sides, isFree);
  const Side& side = free == sides.end() ? sides[1] : *free;
  arrow.GetRectangle().SetAnchoredPosition(area.Center() + side.Way * (distance + Hop * swing()));
  arrow.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(side.Degrees), glm::vec3(0, 0, 1)));
}

}  // namespace game
