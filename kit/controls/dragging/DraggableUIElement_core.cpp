#include "kit/controls/dragging/DraggableUIElement_core.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/interface/Canvas.h"
#include "engine/interface/ElementGroup.h"
#include "engine/motion/Places.h"

namespace game {

IDraggableUIElementView_core* DraggableUIElement_core::DraggedObjectView() const {
  return copy ? copy->Find<IDraggableUIElementView_core>() : nullptr;
}

void DraggableUIElement_core::SetVisualRepresentationActive(bool active) {
  if (VisualRepresentation) VisualRepresentation->SetActive(active);
}

bool DraggableUIElement_core::isFarEnough(const glm::vec2& way) const {
  const glm::vec2 distance = glm::abs(way);
  switch (TriggerType) {
    case DragTriggerType::VerticalOnly:
      return distance.y > distance.x && distance.y > DragThresholdDefault;
    case DragTriggerType::HorizontalOnly:
      return distance.x > distance.y && distance.x > DragThresholdDefault;
    case DragTriggerType::FreeDrag:
      return glm::length(way) > DragThresholdDefault;
  }
  return false;
}

void DraggableUIElement_core::OnDragged(engine::Pointer& pointer) {
  if (!ShouldDoDrag) return;
  if (!dragging) {
    if (!isFarEnough(pointer.Position - pointer.PressPosition)) return;
    begin(pointer);
  }
  target = placeFor(pointer);
  if (copy && !chase.IsPlaying()) copy->GetTransform().SetPosition({target, 0});
}

void DraggableUIElement_core::begin(engine::Pointer& pointer) {
  dragging = true;
  copy = makeCopy();
  target = placeFor(pointer);
  const glm::vec3 scale = copy->GetTransform().LocalScale();
  engine::Move(engine::LocalScale(*copy), scale * ScaleChangeMultiplier, {.Duration = ScaleChangeDuration});
  if (ChaseDuration > 0) {
    const glm::vec2 from = startOfCopies();
    chase = engine::Run(*copy,
                        [this, from](float part) {
                          copy->GetTransform().SetPosition({glm::mix(from, target, part), 0});
                        },
                        {.Duration = ChaseDuration, .Curve = engine::Ease::OutExponential});
  }
  OnDraggingStarted(*this, pointer);
}

engine::Node& DraggableUIElement_core::makeCopy() const {
  engine::Node& canvas = GetNode().FindAbove<engine::Canvas>()->Root().GetNode();
  engine::Node& made = canvas.AddChild("Dragged", [this](engine::Node& node) {
    BuildCopy(node);
    // The copy lies under the pointer, but mustn't catch its events.
    node.Add<engine::ElementGroup>().SetBlocksHits(false);
  });
  made.GetTransform().SetPosition({startOfCopies(), 0});
  return made;
}

glm::vec2 DraggableUIElement_core::startOfCopies() const {
  const engine::Node& marker = PositionMarkerToSpawnObjectAt ? *PositionMarkerToSpawnObjectAt : GetNode();
  const auto& rectangle = engine::Rectangle::Of(const_cast<engine::Node&>(marker));
  return rectangle.PointToWorld({rectangle.LocalRect().Center(), 0});
}

glm::vec2 DraggableUIElement_core::placeFor(const engine::Pointer& pointer) const {
  const bool isFinger = pointer.Id >= 0;
  if (!isFinger || !copy) return pointer.Position;
  const auto corners = engine::Rectangle::Of(*copy).WorldCorners();
  return pointer.Position + glm::vec2(0, corners[1].y - corners[0].y);
}

void DraggableUIElement_core::OnDragEnded(engine::Pointer& pointer) {
  if (!ShouldDoDrag) return;
  dragging = false;
  if (copy) copy->Destroy();
  OnDraggingEnded(*this, pointer);
}

void DraggableUIElement_core::OnDisabled() {
  dragging = false;
  if (copy) copy->Destroy();
}

void DraggableUIElement_core::AnimateReturnFromMouseToOriginalPosition(double duration,
                                                                       std::function<void()> onComplete) {
  engine::Node& flying = makeCopy();
  const glm::vec3 scale = flying.GetTransform().LocalScale();
  const engine::Pace way{.Duration = duration, .Curve = engine::Ease::InOutQuadratic};
  engine::MoveFrom(engine::LocalScale(flying), scale * ScaleChangeMultiplier, scale, way);
  engine::MoveFrom(engine::WorldPosition(flying), {target, 0}, {startOfCopies(), 0}, way)
      .SetCompletion([&flying, onComplete = std::move(onComplete)] {
        if (onComplete) onComplete();
        flying.Destroy();
      });
}

}  // namespace game
