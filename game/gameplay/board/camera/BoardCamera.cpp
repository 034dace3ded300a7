#include "game/gameplay/board/camera/BoardCamera.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/graphics/Screen.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Scene.h"

namespace game {

namespace {

/// For each line of the wheel.
constexpr float ZoomStep = 1.15f;
constexpr double TravelTime = 0.6;

}  // namespace

void BoardCamera::SetBounds(const glm::vec2& halfSize) {
  bounds = halfSize;
  // Between the panels of the left and the lower edge.
  place(bounds * glm::vec2(-0.16f, -0.12f), bounds.y * 1.1f);
}

void BoardCamera::place(glm::vec2 middle, float halfHeight) {
  halfHeight = std::clamp(halfHeight, Nearest, farthest());
  const glm::vec2 screen = GetScene().Service<engine::Screen>().Size();
  const glm::vec2 seen(halfHeight * screen.x / std::max(screen.y, 1.f), halfHeight);
  // Panels cover the edges of the screen: what lies there can be brought to the middle.
  const glm::vec2 room = glm::max(bounds - seen * 0.3f, glm::vec2(0));
  middle = glm::clamp(middle, -room, room);
  Camera->SetOrthographic(halfHeight);
  auto& transform = Camera->GetTransform();
  transform.SetPosition({middle, transform.Position().z});
}

void BoardCamera::Drag(const glm::vec2& pixels) {
  if (isLocked()) return;
  const float unitsPerPixel = 2 * Camera->HalfHeight() / std::max(GetScene().Service<engine::Screen>().Size().y, 1.f);
  engine::StopMotions(*this);
  place(glm::vec2(Camera->GetTransform().Position()) - pixels * unitsPerPixel, Camera->HalfHeight());
}

void BoardCamera::Zoom(float lines, const glm::vec2& pixel) {
  if (isLocked()) return;
  engine::StopMotions(*this);
  const glm::vec2 before(Camera->ScreenToWorld({pixel, 1}));
  const glm::vec2 middle(Camera->GetTransform().Position());
  const float old = Camera->HalfHeight();
  const float halfHeight = std::clamp(old * std::pow(ZoomStep, -lines), Nearest, farthest());
  // What lies under the pointer stays there.
  place(before + (middle - before) * (halfHeight / old), halfHeight);
}

void BoardCamera::MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) {
  if (positions.empty() || isLocked()) return;
  glm::vec2 low(positions.front()), high(low);
  for (const auto& position : positions) {
    low = glm::min(low, glm::vec2(position));
    high = glm::max(high, glm::vec2(position));
  }
  const glm::vec2 from(Camera->GetTransform().Position());
  const glm::vec2 to = (low + high) * 0.5f;
  const float start = Camera->HalfHeight();
  const float end = std::max((high.y - low.y) * 0.5f * sizeFactor, Nearest * 1.5f);
  engine::Run(*this, [=, this](float part) { place(glm::mix(from, to, part), glm::mix(start, end, part)); },
              {.Duration = TravelTime, .Curve = engine::Ease::InOutCubic});
}

void BoardGround::OnPointerClick(engine::Pointer& pointer) {
  if (!pointer.IsDragging) Clicked();
}

}  // namespace game
