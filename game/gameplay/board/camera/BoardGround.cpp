#include "game/gameplay/board/camera/BoardGround.h"

#include <algorithm>

#include "engine/graphics/Screen.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"

namespace game {

namespace {

/// The largest distance between a touch and the edge of the place that it selects.
constexpr float FingerReachInches = 0.15f;

}  // namespace

engine::Pointer* BoardGround::findOther(const engine::Pointer& finger) const {
  if (finger.Id < 0) return nullptr;
  for (const int id : {0, 1, 2}) {
    auto* other = GetScene().Service<engine::Pointers>().Find(id);
    if (id != finger.Id && other && other->Dragged == &GetNode()) return other;
  }
  return nullptr;
}

void BoardGround::OnDragPrepared(engine::Pointer& pointer) {
  if (pointer.Id == engine::Pointer::RightButton) return;
  Camera->Hold();
  auto* other = findOther(pointer);
  wasPinched = other;
  if (!other) return;
  pointer.ClickTarget = other->ClickTarget = {};
  Camera->BeginPinch(pointer.Position, other->Position);
}

void BoardGround::OnDragged(engine::Pointer& pointer) {
  if (pointer.Id == engine::Pointer::RightButton) return;
  if (const auto* other = findOther(pointer)) {
    Camera->Pinch(pointer.Position, other->Position);
  } else {
    Camera->Drag(pointer.Position - pointer.Moved, pointer.Position);
  }
}

void BoardGround::OnDragEnded(engine::Pointer&) {
  // The fingers of a pinch are lifted one after the other. The board must not glide on with the last one.
  Camera->EndDrag(!wasPinched);
}

void BoardGround::OnFingerAimed(engine::Pointer& finger) {
  engine::Node* const target = finger.Hit.Target.Get();
  if (!Places || (target != Surface && !target->IsBelow(Places->GetNode()))) return;
  if (std::ranges::count(Places->Choices(), engine::FindHandler<engine::PointerClickHandler>(target)) > 0) return;
  const float reach = GetScene().Service<engine::Screen>().DotsPerInch * FingerReachInches;
  engine::Node* const choice = Places->FindChoiceNear(finger.Position, reach);
  if (!choice) return;
  const auto& area = engine::Rectangle::Of(*choice);
  const glm::vec2 middle = area.LocalRect().Center();
  finger.Hit = {*choice, middle, area.PointToWorld({middle, 0})};
}

void BoardGround::OnPointerClick(engine::Pointer& pointer) {
  if (pointer.IsPrimary() && !pointer.IsDragging) Clicked(Camera->PointAt(pointer.Position));
}

}  // namespace game
