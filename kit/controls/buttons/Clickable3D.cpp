/*
 * Turns presses, releases and cursor moves on an object into events for clicking, selecting and
 * hovering. A release close enough to its press leads to PerformClick, which raises OnClicked and
 * then toggles the selection.
 */
#include "kit/controls/buttons/Clickable3D.h"

#include <glm/geometric.hpp>

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

bool isGamepadInUse() {
  return PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
}

}  // namespace

void Clickable3D::SetIsSelected(bool value, bool invokeEvent) {
  if (!interactable) return;
  selected = value;
  if (invokeEvent) OnSelectedValueChanged(*this, value);
}

void Clickable3D::PerformClick() {
  OnClicked(*this);
  SetIsSelected(!selected, true);
}

void Clickable3D::OnPointerDown(engine::Pointer& pointer) {
  if (pointer.IsPrimary()) pressedAt = pointer.Position;
}

void Clickable3D::OnPointerUp(engine::Pointer& pointer) {
  if (!pointer.IsPrimary() || !pressedAt) return;
  // The exchange forgets the press even if the distance is too great. A move by (3, 4) has the
  // length 5 and still clicks.
  if (glm::distance(*std::exchange(pressedAt, {}), pointer.Position) <= DragMaxIgnore) PerformClick();
}

void Clickable3D::OnPointerEnter(engine::Pointer&) {
  if (!isGamepadInUse()) enter();
}

void Clickable3D::OnGamepadCursorEnter() {
  if (isGamepadInUse()) enter();
}

void Clickable3D::enter() {
  pointerOver = true;
  OnPointerEntered(*this);
}

void Clickable3D::leave() {
  pointerOver = false;
  // Leaving the object cancels a press, so a release after coming back is no click.
  pressedAt.reset();
  OnPointerExited(*this);
}

}  // namespace game
