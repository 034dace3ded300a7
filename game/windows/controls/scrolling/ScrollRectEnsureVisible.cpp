/*
 * Computes the normalised scroll position that brings a target to the middle or an edge of an
 * area, and applies it to the scroll view on the same node. The immediate and the delayed call
 * both end in moveTo(), which sets the position and keeps the flag that tells such moves from
 * those of the user.
 */
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"

#include <algorithm>
#include <array>
#include <glm/common.hpp>

namespace game {

bool ScrollRectEnsureVisible::IsSeen(const engine::Rectangle& target) const {
  const auto* scrolled = view();
  if (!scrolled) return false;
  const engine::Rectangle& opening = scrolled->Viewport();
  const engine::Rect room = opening.LocalRect();
  const engine::Rect own = target.LocalRect();
  // Distances from the viewport's edges inwards to the target's edges. A negative one means that
  // the target sticks out.
  const glm::vec2 lower = target.ConvertTo(opening, own.Min) - room.Min;
  const glm::vec2 upper = room.Max() - target.ConvertTo(opening, own.Max());
  return std::ranges::all_of(std::array{engine::Horizontal, engine::Vertical}, [&](engine::Axis axis) {
    // The target may stick out by less than one unit. An axis along which the view doesn't scroll
    // is ignored.
    return !scrolled->ScrollsAlong(axis) || std::min(lower[axis], upper[axis]) > -1;
  });
}

glm::vec2 ScrollRectEnsureVisible::GetNormalizedPosition(engine::Rectangle& target, EnsureVisibleType type) const {
  const auto* scrolled = view();
  if (!scrolled || !scrolled->Content()) return {0, 0};
  if (type == EnsureVisibleType::NO_TYPE) type = VisibleType;
  const engine::Rectangle& own = GetRectangle();
  const engine::Rectangle& mask = Mask ? engine::Rectangle::Of(*Mask) : scrolled->Viewport();
  // Both points are converted to this element's space, so that they can be subtracted.
  glm::vec2 wanted = mask.ConvertTo(own, mask.LocalRect().Center());
  glm::vec2 point = target.ConvertTo(own, target.LocalRect().Center()) + Offset;
  switch (type) {
    case EnsureVisibleType::LEFT:
      wanted.x -= mask.Width() / 2;
      break;
    case EnsureVisibleType::RIGHT:
      wanted.x += mask.Width() / 2;
      break;
    case EnsureVisibleType::UP:
      wanted.y += mask.Height() / 2;
      // For UP the upper edge of the target, not its middle, meets the upper edge of the area.
      point.y += target.Height() / 2;
      break;
    case EnsureVisibleType::DOWN:
      wanted.y -= mask.Height() / 2;
      break;
    default:
      break;
  }
  const glm::vec2 hidden = scrolled->Content()->Size() - scrolled->Viewport().Size();
  // Starts from the current position and adds the missing way as a part of the hidden length. With
  // 1000 hidden and a target 200 to the right of its place, x grows by 0.2.
  glm::vec2 position = scrolled->NormalizedPosition();
  for (const auto axis : {engine::Horizontal, engine::Vertical}) {
    // Along an axis without hidden content there is nothing to scroll.
    if (hidden[axis] > 0) position[axis] -= (wanted[axis] - point[axis]) / hidden[axis];
  }
  return scrolled->Edges == engine::ScrollView::Movement::Free ? position : glm::clamp(position, 0.f, 1.f);
}

void ScrollRectEnsureVisible::CenterOnItem(engine::Rectangle& target, EnsureVisibleType type) {
  moveTo(GetNormalizedPosition(target, type));
}

void ScrollRectEnsureVisible::CenterOnItemWithFrameDelay(engine::Rectangle& target, EnsureVisibleType type) {
  StartRoutine(centerLater(target.GetNode(), type));
}

// Holds a Ref, because the target may be destroyed before the frame ends. The flag is already set
// during the wait.
engine::Routine ScrollRectEnsureVisible::centerLater(engine::Ref<engine::Node> target, EnsureVisibleType type) {
  modifying = true;
  co_await engine::EndOfFrame();
  modifying = false;
  if (target) CenterOnItem(engine::Rectangle::Of(*target), type);
}

void ScrollRectEnsureVisible::SetScrollPos(float value) {
  moveTo({value, value});
}

void ScrollRectEnsureVisible::moveTo(const glm::vec2& position) {
  auto* scrolled = view();
  if (!scrolled) return;
  // Code that runs within the calls below sees IsModifyingScrollRectPosition() as true.
  modifying = true;
  for (const auto axis : {engine::Horizontal, engine::Vertical}) {
    if (scrolled->ScrollsAlong(axis)) scrolled->SetNormalizedPosition(axis, position[axis]);
  }
  modifying = false;
}

}  // namespace game
