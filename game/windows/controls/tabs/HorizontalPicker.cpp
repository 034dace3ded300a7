/*
 * Moves a row of elements so that the current one comes to rest in the middle. The update drives a
 * small state machine: a drag leads to Dragging, its end to InertiaDragging, glide() goes on to
 * Snapping once the row is slow, and snap() ends in Snapped. Keys and wheel are read only in the
 * two snapping states. During a drag or glide the current element follows the row, while in
 * Snapping the row follows the current element. Changes of the current index go through
 * makeCurrent(), which tells the listeners and the page indicator, except in ClearElements().
 */
#include "game/windows/controls/tabs/HorizontalPicker.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "game/windows/controls/tabs/PageIndicator.h"

namespace game {

namespace {

/// The row snaps into its place when it is nearer than this, in units of the canvas.
constexpr float Arrived = 1;
constexpr float LeastWheelStep = 0.1f;

}  // namespace

engine::Node* HorizontalPicker::CurrentElement() const {
  // Clamped, because a removal may leave the index past the end until a later update corrects it.
  return elements.empty() ? nullptr : elements[std::clamp(current, 0, ElementsCount() - 1)].Get();
}

void HorizontalPicker::AddElement(engine::Node& element) {
  element.SetParent(&row().GetNode());
  elements.emplace_back(element);
  // The new element is the last one, so the places of the others stay valid.
  place(ElementsCount() - 1);
  if (PageIndicator) PageIndicator->SetNumberOfPages(ElementsCount());
  scaleElements();
}

void HorizontalPicker::RemoveElement(int index, bool destroyAfterRemove) {
  if (index < 0 || index >= ElementsCount()) return;
  // Copied before the erasure, after which this slot belongs to the next element or to none.
  const engine::Ref<engine::Node> element = elements[index];
  elements.erase(elements.begin() + index);
  RearrangePositions();
  if (PageIndicator) PageIndicator->SetNumberOfPages(ElementsCount());
  if (!element) return;
  if (destroyAfterRemove) {
    element->Destroy();
  } else {
    element->SetParent(nullptr);
  }
}

void HorizontalPicker::RemoveElement(const engine::Node& element, bool destroyAfterRemove) {
  RemoveElement(indexOf(element), destroyAfterRemove);
}

void HorizontalPicker::ClearElements() {
  elements.clear();
  current = 0;
}

void HorizontalPicker::RearrangePositions() {
  for (int index = 0; index < ElementsCount(); ++index) place(index);
  // Snaps again, because the current element may have another place now.
  if (state == State::Snapped) state = State::Snapping;
}

void HorizontalPicker::RearrangePositionsOnSiblingBasis() {
  // Has to come before the sorting, which dereferences each element.
  std::erase_if(elements, [](const auto& element) { return !element; });
  std::ranges::sort(elements, {}, [](const auto& element) { return element->Index(); });
  RearrangePositions();
}

void HorizontalPicker::SwitchPickerToElement(int index, bool animated) {
  if (index < 0 || index >= ElementsCount()) return;
  makeCurrent(index);
  if (animated) {
    // The row itself is moved by snap() in the following updates.
    state = State::Snapping;
    return;
  }
  row().SetAnchoredPosition({targetOf(index), row().AnchoredPosition().y});
  scaleElements();
}

void HorizontalPicker::SwitchPickerToElement(const engine::Node& element, bool animated) {
  SwitchPickerToElement(indexOf(element), animated);
}

void HorizontalPicker::OnDragged(engine::Pointer&) {
  state = State::Dragging;
}

void HorizontalPicker::OnDragEnded(engine::Pointer&) {
  state = State::InertiaDragging;
}

void HorizontalPicker::OnUpdate() {
  // Elements may be destroyed without a call of RemoveElement.
  if (std::erase_if(elements, [](const auto& element) { return !element; }) > 0) RearrangePositions();
  // The code below relies on at least one element, for instance when it clamps to ElementsCount()
  // - 1.
  if (elements.empty()) return;
  if (state == State::Snapped || state == State::Snapping) readKeysAndWheel();
  if (state == State::Snapped) return;
  if (state == State::Snapping) {
    snap();
  } else {
    // Listeners hear of a new current element while the drag is still going on.
    makeNearestCurrent();
    if (state == State::InertiaDragging) glide();
  }
  scaleElements();
}

int HorizontalPicker::indexOf(const engine::Node& element) const {
  const auto found = std::ranges::find(elements, &element, [](const auto& ref) { return ref.Get(); });
  return found == elements.end() ? -1 : static_cast<int>(found - elements.begin());
}

engine::Rectangle& HorizontalPicker::row() const {
  return *ScrollRect->Content();
}

float HorizontalPicker::targetOf(int index) const {
  // The row has to move against the element's offset: an element at 300 is in the middle when the
  // row is at -300.
  return elements[index] ? -engine::Rectangle::Of(*elements[index]).AnchoredPosition().x : 0;
}

float HorizontalPicker::distanceOf(int index) const {
  return std::abs(row().AnchoredPosition().x - targetOf(index));
}

/// Places an element to the right of the previous one.
void HorizontalPicker::place(int index) {
  if (!elements[index]) return;
  auto& element = engine::Rectangle::Of(*elements[index]);
  if (index == 0 || !elements[index - 1]) {
    element.SetAnchoredPosition({0, 0});
    return;
  }
  const auto& before = engine::Rectangle::Of(*elements[index - 1]);
  // Half of both widths plus the spacing: widths of 100 and 200 with a spacing of 10 give 160. The
  // previous element must already be in place, so RearrangePositions() goes from left to right.
  const float step = Spacing + (before.Width() + element.Width()) / 2;
  element.SetAnchoredPosition(before.AnchoredPosition() + glm::vec2(step, 0));
}

void HorizontalPicker::makeCurrent(int index) {
  // Makes repeated calls cheap and silent, as makeNearestCurrent() comes here in each update of a
  // drag.
  if (index == current) return;
  // Stored before the event is raised, so listeners that ask for the current element get the new
  // one.
  current = index;
  OnCurrentElementChanged(index);
  if (PageIndicator) PageIndicator->SetActivePageId(index);
}

void HorizontalPicker::makeNearestCurrent() {
  int nearest = 0;
  for (int index = 1; index < ElementsCount(); ++index) {
    // On a tie the element further left wins.
    if (distanceOf(index) < distanceOf(nearest)) nearest = index;
  }
  makeCurrent(nearest);
}

void HorizontalPicker::readKeysAndWheel() {
  const auto& input = GetScene().Service<engine::Input>();
  glm::vec2 wheel(0);
  for (const auto& event : input.Events()) {
    const auto* pointer = std::get_if<engine::PointerEvent>(&event);
    if (pointer && AllowMouseWheelScrolling) wheel += pointer->Scroll;
  }
  int wanted = current;
  // The wheel events of a frame are summed up, so one update moves by one element at most. Either
  // wheel axis will do.
  if (input.Keys().WentDown(SDL_SCANCODE_LEFT) || std::max(wheel.x, wheel.y) > LeastWheelStep) {
    --wanted;
  } else if (input.Keys().WentDown(SDL_SCANCODE_RIGHT) || std::min(wheel.x, wheel.y) < -LeastWheelStep) {
    ++wanted;
  }
  // The index may be too large after a removal.
  wanted = std::clamp(wanted, 0, ElementsCount() - 1);
  // After a removal the clamped index can differ from the current one without any input. Then the
  // lines below correct it and tell the listeners.
  if (wanted == current) return;
  makeCurrent(wanted);
  state = State::Snapping;
}

void HorizontalPicker::snap() {
  const float from = row().AnchoredPosition().x;
  const float way = targetOf(current) - from;
  // Covers a part of the remaining way, so the row slows down as it gets near: 0.02 s at a factor
  // of 5 is a tenth. The limit of 1 keeps a long frame from overshooting.
  const auto part = std::min(static_cast<float>(GetScene().GetClock().Delta()) * SnappingSpeedFactor, 1.f);
  const bool hasArrived = std::abs(way) < Arrived;
  row().SetAnchoredPosition({hasArrived ? targetOf(current) : from + way * part, row().AnchoredPosition().y});
  if (hasArrived) state = State::Snapped;
}

/// Lets the row glide on after a drag, until it is slow enough to snap to an element.
void HorizontalPicker::glide() {
  glm::vec2 velocity = ScrollRect->Velocity();
  // The row moves right towards earlier elements and left towards later ones. At the first or last
  // element it would run into empty space.
  const bool isLeaving = (current == 0 && velocity.x > 0) || (current == ElementsCount() - 1 && velocity.x < 0);
  if (isLeaving) {
    const auto seconds = static_cast<float>(GetScene().GetClock().Delta());
    // At a factor of 10, a frame of 0.02 s takes away a fifth of the velocity.
    velocity *= 1 - std::min(seconds * OutOfBorderSnappingSpeedFactor, 1.f);
    ScrollRect->SetVelocity(velocity);
  }
  const float speed = glm::length(velocity);
  if (speed >= MinInertiaSpeedToDrag) return;
  // Reached only below MinInertiaSpeedToDrag, so with the defaults this concerns speeds between
  // 700 and 800. A slower row stays with the nearest element.
  if (speed > MinInertiaSpeedToChangeElement) {
    const int next = std::clamp(current + (velocity.x > 0 ? -1 : 1), 0, ElementsCount() - 1);
    const float whole = std::abs(targetOf(current) - targetOf(next));
    // The row must have covered more than a fifth of the way to the next element: if they are 500
    // apart, less than 400 may remain. At the ends next equals current, whole is 0 and nothing
    // changes.
    if (whole * 0.8f > distanceOf(next)) makeCurrent(next);
  }
  // Ends the scroll view's own motion before snap() takes over the row.
  ScrollRect->StopMovement();
  state = State::Snapping;
}

/// Makes elements smaller the farther they are from the middle.
void HorizontalPicker::scaleElements() {
  for (int index = 0; index < ElementsCount(); ++index) {
    if (!elements[index]) continue;
    auto& element = engine::Rectangle::Of(*elements[index]);
    const float half = (element.Width() + Spacing) / 2;
    if (half <= 0) continue;
    // With a width of 180 and a spacing of 20, half is 100. At a distance of 57 the part is 0.57 -
    // 0.07 = 0.5, and the scale 1 - 0.15 * 0.5 = 0.925. Nearer than 7 the element keeps its full
    // size.
    const float part = std::clamp(distanceOf(index) / half - MaxScaleDistanceFactor, 0.f, 1.f);
    element.SetLocalScale(glm::vec3(1 + (MinScaleOfElements - 1) * part));
  }
}

}  // namespace game
