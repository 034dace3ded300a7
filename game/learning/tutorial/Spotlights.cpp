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
constexpr float SmallestSize = 40;
constexpr float ArrowSize = 64;
constexpr float ArrowGap = 14;
constexpr float Hop = 9;

// A light shrinks to its place while it appears, and then pulses.
constexpr double AppearingTime = 1;
constexpr float FirstScale = 2;
constexpr double PulseTime = 3.2;
constexpr float LargestScale = 1.08f;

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

float scaleAt(double age) {
  if (age < AppearingTime) return glm::mix(FirstScale, 1.f, static_cast<float>(age / AppearingTime));
  const double swing = 0.5 - 0.5 * std::cos((age - AppearingTime) * 2 * M_PI / PulseTime);
  return glm::mix(1.f, LargestScale, static_cast<float>(swing));
}

}  // namespace

std::vector<Spotlight> operator+(std::vector<Spotlight> left, const std::vector<Spotlight>& right) {
  left.insert(left.end(), right.begin(), right.end());
  return left;
}

void Spotlights::Show(const std::vector<Spotlight>& lights) {
  const double now = GetScene().GetClock().Time();
  std::vector<double> appeared;
  for (const auto& light : lights) {
    const auto before = std::ranges::find(shown, light);
    appeared.push_back(before == shown.end() ? now : since[static_cast<size_t>(before - shown.begin())]);
  }
  shown = lights;
  since = std::move(appeared);
  while (pictures.size() < lights.size()) {
    pictures.emplace_back(look::AddPicture(GetNode(), "Light", "spotlight"));
    pictures.back()->SetTakesHits(false);
  }
  for (size_t i = 0; i < pictures.size(); ++i) {
    pictures[i]->GetNode().SetActive(i < lights.size());
    if (i < lights.size()) place(*pictures[i], lights[i], now - since[i]);
  }
}

void Spotlights::place(engine::PictureView& picture, const Spotlight& light, double age) const {
  const auto area = placeOn(GetRectangle(), *light.Target);
  picture.SetPicture(light.IsArrow ? "arrow" : "spotlight");
  picture.SetKeepsAspect(light.IsArrow);
  picture.SetFillsCenter(light.IsArrow);
  picture.SetAlpha(static_cast<float>(std::min(age / AppearingTime, 1.0)));
  auto& place = picture.GetRectangle();
  picture.GetTransform().SetLocalRotation(
      glm::angleAxis(glm::radians(light.IsArrow ? -90.f : 0.f), glm::vec3(0, 0, 1)));
  if (light.IsArrow) {
    const float height = ArrowGap + ArrowSize / 2 + Hop * static_cast<float>(std::sin(age * 2 * M_PI));
    place.SetSizeDelta(glm::vec2(ArrowSize));
    place.SetAnchoredPosition({area.Center().x, area.Max().y + height});
  } else {
    place.SetSizeDelta(glm::max(area.Size, glm::vec2(SmallestSize)) * scaleAt(age) + 2 * FrameMargin);
    place.SetAnchoredPosition(area.Center());
  }
}

}  // namespace game
