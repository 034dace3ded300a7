#include "game/learning/tutorial/Spotlights.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/interface/Canvas.h"
#include "engine/scene/Scene.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The distance between the edge of the picture and the frame that is drawn in it.
constexpr float FrameMargin = 24;
/// The height of a target, in units of the layer, below which its frame is thinner, and the least thickness. Low
/// targets are often lines of a list, whose neighbours a thick frame would cover.
constexpr float HeightOfThickFrames = 64;
constexpr float LeastThickness = 0.4f;
constexpr float ArrowSize = 56;
/// How far the picture of an arrow reaches into its target, so that a click at the tip always hits the target.
constexpr float ArrowOverlap = 18;
constexpr float Hop = 6;

/// A side of the target where its arrow may stand, and how far the arrow is turned there.
struct Side {
  glm::vec2 Way;
  float Degrees;
};
constexpr Side Sides[] = {{{0, 1}, -90}, {{0, -1}, 90}, {{-1, 0}, 0}, {{1, 0}, 180}};

// A light shrinks to its place while it appears, and then pulses. Then it grows by a few units, so that it doesn't
// cover what stands beside a large target.
constexpr double LightAppearingTime = 1;
constexpr float FirstScale = 2;
constexpr double LightPulseTime = 3.2;
constexpr float LargestGrowth = 6;

/// The area that a target covers on the layer, in units of the layer.
engine::Rect placeOn(const engine::Rectangle& layer, const Spotlight& light) {
  const auto& own = layer.GetNode().FindAbove<engine::Canvas>()->Root();
  const auto& other = light.Target->FindAbove<engine::Canvas>()->Root();
  glm::vec2 low(std::numeric_limits<float>::max()), high(-low);
  auto nodes = light.Others;
  nodes.push_back(light.Target);
  for (const auto* node : nodes) {
    for (const auto& corner : engine::Rectangle::Find(*node)->WorldCorners()) {
      const glm::vec2 point = own.FromScreen(layer, other.ToScreen(corner)).value_or(glm::vec2(0));
      low = glm::min(low, point);
      high = glm::max(high, point);
    }
  }
  // The cards of the hand reach below the screen.
  const auto screen = layer.LocalRect();
  low = glm::clamp(low, screen.Min, screen.Max());
  high = glm::clamp(high, screen.Min, screen.Max());
  return {low, high - low};
}

glm::vec2 sizeAt(double age, const glm::vec2& size) {
  if (age < LightAppearingTime) return size * glm::mix(FirstScale, 1.f, static_cast<float>(age / LightAppearingTime));
  const double swing = 0.5 - 0.5 * std::cos((age - LightAppearingTime) * 2 * M_PI / LightPulseTime);
  return size + LargestGrowth * static_cast<float>(swing);
}

/// `height` is that of the target, or of the first one in a row.
void showFrame(engine::PictureView& frame, const engine::Rect& area, float height, double age) {
  frame.SetPicture("spotlight");
  frame.SetKeepsAspect(false);
  frame.SetFillsCenter(false);
  const float thickness = glm::clamp(height / HeightOfThickFrames, LeastThickness, 1.f);
  frame.SetBorderScale(thickness);
  frame.GetRectangle().SetSizeDelta(sizeAt(age, area.Size) + 2 * FrameMargin * thickness);
  frame.GetRectangle().SetAnchoredPosition(area.Center());
  frame.GetTransform().SetLocalRotation({1, 0, 0, 0});
}

glm::vec2 arrowPlace(const engine::Rect& area, const Side& side) {
  return area.Center() + side.Way * (area.Size * 0.5f - ArrowOverlap + ArrowSize / 2);
}

void showArrow(engine::PictureView& arrow, const engine::Rect& area, const Side& side, double age) {
  const float hop = Hop * static_cast<float>(std::sin(age * 2 * M_PI));
  arrow.SetPicture("arrow");
  arrow.SetKeepsAspect(true);
  arrow.SetFillsCenter(true);
  arrow.GetRectangle().SetSizeDelta(glm::vec2(ArrowSize));
  arrow.GetRectangle().SetAnchoredPosition(arrowPlace(area, side) + side.Way * hop);
  arrow.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(side.Degrees), glm::vec3(0, 0, 1)));
}

}  // namespace

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right) {
  left.insert(left.end(), right.begin(), right.end());
  return left;
}

void Spotlights::Show(const std::vector<Spotlight>& lights) {
  const double now = GetScene().GetClock().Time();
  const auto before = std::exchange(shown, lights);
  const auto old = std::exchange(appearances, {});
  for (const auto& light : lights) {
    const auto known = std::ranges::find(before, light);
    appearances.push_back(known == before.end() ? Appearance{now, findSide(light)}
                                                : old[static_cast<size_t>(known - before.begin())]);
  }
  while (pictures.size() < lights.size()) {
    pictures.emplace_back(look::AddPicture(GetNode(), "Light", "spotlight"));
    pictures.back()->SetTakesHits(false);
  }
  for (size_t i = 0; i < pictures.size(); ++i) {
    pictures[i]->GetNode().SetActive(i < lights.size());
    if (i >= lights.size()) continue;
    const double age = now - appearances[i].Time;
    pictures[i]->SetAlpha(static_cast<float>(std::min(age / LightAppearingTime, 1.0)));
    const auto area = placeOn(GetRectangle(), lights[i]);
    if (lights[i].IsArrow) {
      showArrow(*pictures[i], area, Sides[appearances[i].Side], age);
    } else {
      showFrame(*pictures[i], area, placeOn(GetRectangle(), {.Target = lights[i].Target}).Size.y, age);
    }
  }
}

/// The first side of the target where an arrow covers no other target.
size_t Spotlights::findSide(const Spotlight& arrow) const {
  const auto area = placeOn(GetRectangle(), arrow);
  const auto* free = std::ranges::find_if(Sides, [&](const Side& side) {
    const engine::Rect place{arrowPlace(area, side) - ArrowSize / 2, glm::vec2(ArrowSize)};
    return std::ranges::none_of(shown, [&](const Spotlight& other) {
      return other != arrow && place.Contains(placeOn(GetRectangle(), other).Center());
    });
  });
  return free == std::end(Sides) ? 0 : static_cast<size_t>(free - Sides);
}

}  // namespace game
