#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/interface/Handlers.h"
#include "engine/scene/Component.h"

namespace game {

/// An object of the board that can be clicked and selected, with a pointer or the gamepad's cursor on the map.
class Clickable3D : public engine::Component,
                    public engine::PointerDownHandler,
                    public engine::PointerUpHandler,
                    public engine::PointerEnterHandler,
                    public engine::PointerExitHandler {
public:
  /// The greatest distance between press and release that still counts as a click, in pixels.
  static constexpr float DragMaxIgnore = 5;

  bool IsInteractable() const { return interactable; }
  /// Sets whether the object can be selected and deselected. OnClicked is raised in any case.
  void SetInteractable(bool value) { interactable = value; }
  bool IsSelected() const { return selected; }
  void SetIsSelected(bool value, bool invokeEvent);
  bool IsPointerOver() const { return pointerOver; }

  engine::Event<void(Clickable3D&)> OnPointerEntered;
  engine::Event<void(Clickable3D&)> OnPointerExited;
  engine::Event<void(Clickable3D&)> OnClicked;
  engine::Event<void(Clickable3D&, bool value)> OnSelectedValueChanged;

  void PerformClick();
  void OnGamepadCursorEnter();
  void OnGamepadCursorExit() { leave(); }

  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;
  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer&) override { leave(); }

private:
  void enter();
  void leave();

  bool interactable = true;
  bool selected = false;
  bool pointerOver = false;
  std::optional<glm::vec2> pressedAt;
};

}  // namespace game
