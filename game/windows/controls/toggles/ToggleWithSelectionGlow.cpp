#include "game/windows/controls/toggles/ToggleWithSelectionGlow.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

constexpr double AnimationTime = 0.5;
constexpr float GlowAlpha = 0.6f;

}  // namespace

void ToggleWithSelectionGlow::showHover(bool value) {
  isHovered = value;
  FadeLayer(Glow, value ? GlowAlpha : 0, AnimationTime);
}

void ToggleWithSelectionGlow::OnPointerEnter(engine::Pointer& pointer) {
  ToggleWithCustomInteractability::OnPointerEnter(pointer);
  showHover(true);
}

void ToggleWithSelectionGlow::OnPointerExit(engine::Pointer& pointer) {
  ToggleWithCustomInteractability::OnPointerExit(pointer);
  showHover(false);
}

void ToggleWithSelectionGlow::OnPointerDown(engine::Pointer& pointer) {
  ToggleWithCustomInteractability::OnPointerDown(pointer);
  if (IsInteractable()) SetLayer(Glow, 0);
}

void ToggleWithSelectionGlow::OnPointerUp(engine::Pointer& pointer) {
  ToggleWithCustomInteractability::OnPointerUp(pointer);
  if (isHovered) showHover(true);
}

void ToggleWithSelectionGlow::OnDisabled() {
  if (std::exchange(isHovered, false)) SetLayer(Glow, 0);
  ToggleWithCustomInteractability::OnDisabled();
}

}  // namespace game
