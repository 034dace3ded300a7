#include "game/shell/menu/HarbourView.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/input/Input.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// Seconds from the last input until the picture begins to slow down, and from then until it rests.
constexpr double AwakeFor = 15;
constexpr float FallingAsleep = 3;
/// Seconds between two steps of the animation. More steps would not look better, and each step draws the whole window.
constexpr double StepTime = 1.0 / 24;

// The ship and the beacon. Places are measured from the lower left corner of the painting, in its units.
constexpr glm::vec2 ShipPlace{915, 128};
constexpr glm::vec2 ShipDrift{16, 4};
constexpr float ShipScale = 0.95f;
constexpr float ShipRoll = 1.3f;
constexpr glm::vec2 BeaconPlace{1052, 590};
constexpr float BeaconSize = 150;

/// The outline around letters is as wide as their size times RimWidth, plus LeastRim.
constexpr float RimWidth = 0.035f;
constexpr float LeastRim = 1.5f;

struct Flight {
  glm::vec2 Middle;
  glm::vec2 Reach;
  float Speed;
  float Begin;
  float Size;
};
constexpr Flight Flights[] = {
    {{900, 640}, {250, 46}, 0.23f, 0, 1},
    {{960, 690}, {300, 60}, 0.19f, 2.1f, 0.8f},
    {{1180, 610}, {190, 40}, 0.27f, 4, 0.65f},
};

engine::Node& addPart(engine::Node& painting, std::string name, std::string_view picture) {
  auto& part = look::AddPicture(painting, std::move(name), picture);
  part.SetTakesHits(false);
  part.GetRectangle().SetAnchors({0, 0}, {0, 0});
  return part.GetNode();
}

void place(engine::Node& part, const glm::vec2& at, const glm::vec2& scale, float degrees) {
  auto& rectangle = engine::Rectangle::Of(part);
  rectangle.SetAnchoredPosition(at);
  rectangle.SetLocalScale({scale, 1});
  rectangle.SetLocalRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
}

}  // namespace

void HarbourView::OnEnabled() {
  restsAt = 0;
  moveTo(time);
}

void HarbourView::OnUpdate() {
  const auto& clock = GetScene().GetClock();
  if (restsAt == 0 || !GetScene().Service<engine::Input>().Events().empty()) restsAt = clock.Time() + AwakeFor;
  sinceMove += clock.Delta();
  if (sinceMove < StepTime) return;
  const auto step = static_cast<float>(std::min(std::exchange(sinceMove, 0), 4 * StepTime));
  const float wanted = clock.Time() < restsAt ? 1 : -1;
  pace = std::clamp(pace + wanted * step / FallingAsleep, 0.0f, 1.0f);
  if (pace == 0) return;
  time += step * pace;
  moveTo(time);
}

void HarbourView::moveTo(float time) {
  const glm::vec2 drift(std::sin(time * 0.11f), std::sin(time * 0.9f));
  place(*Ship, ShipPlace + ShipDrift * drift, glm::vec2(ShipScale), ShipRoll * std::sin(time * 0.75f));
  const float flame = 1 + 0.08f * std::sin(time * 7) + 0.06f * std::sin(time * 11.3f);
  place(*Beacon, BeaconPlace, glm::vec2(flame), 0);
  for (size_t i = 0; i < Gulls.size(); ++i) {
    const Flight& flight = Flights[i];
    const float turn = flight.Begin + time * flight.Speed;
    // The gulls beat their wings on one side of the circle, and glide on the other.
    const float beat = std::max(0.0f, std::sin(turn)) * std::sin(time * 9 + flight.Begin);
    place(*Gulls[i], flight.Middle + flight.Reach * glm::vec2(std::cos(turn), std::sin(2 * turn)),
          flight.Size * glm::vec2(1, 0.85f + 0.45f * beat), -8 * std::sin(turn));
  }
}

WindowRatioAdjuster_core& AddCoveringPicture(engine::Node& parent, std::string_view picture) {
  auto& painting = look::AddPicture(parent, "Painting", picture);
  painting.SetTakesHits(false);
  painting.SetNativeSize();
  auto& cover = parent.Add<WindowRatioAdjuster>();
  cover.ImageToAdjust = painting.GetNode();
  cover.WindowCanvas = parent;
  return cover;
}

void AddHarbour(engine::Node& parent) {
  engine::Node& node = *AddCoveringPicture(parent, HarbourPicture).ImageToAdjust;
  auto& view = node.Add<HarbourView>();
  engine::Node& beacon = addPart(node, "Beacon", "glow");
  engine::Rectangle::Of(beacon).SetSizeDelta(glm::vec2(BeaconSize));
  beacon.Find<engine::PictureView>()->SetColor(ColorExtender::FromBytes(255, 205, 110, 150));
  view.Beacon = beacon;
  for ([[maybe_unused]] const Flight& flight : Flights) view.Gulls.emplace_back(addPart(node, "Gull", "gull"));
  engine::Node& ship = addPart(node, "Ship", "title_ship");
  engine::Rectangle::Of(ship).SetPivot({0.5f, 0.07f});
  view.Ship = ship;
}

void LetterOnPainting(engine::Label& text, float size, const glm::vec4& color) {
  text.SetColor(color);
  text.Restyle([size](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleCenter;
    style.Size = style.LargestSize = size;
    style.SmallestSize = size / 3;
    style.Wraps = false;
    style.OutlineWidth = size * RimWidth + LeastRim;
    style.OutlineColor = look::Parchment;
  });
}

}  // namespace game
