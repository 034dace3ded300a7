#include "game/windows/controls/toggles/ToggleWithCustomInteractability_core.h"

#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

void ToggleWithCustomInteractability_core::SetCustomInteractable(bool value) {
  customInteractable = value;
  if (auto* sound = GetNode().Find<PlaySoundOnClick>()) sound->ReplaceNow(value ? "" : InactiveSound);
  SetLayer(Overlay, value ? 0 : OverlayAlpha);
  if (Shadow) Shadow->SetAlpha(value ? ShadowEnabledAlpha : DisabledAlpha);
  const float alpha = value ? BackgroundEnabledAlpha : DisabledAlpha;
  if (Background) Background->SetAlpha(alpha);
  for (const auto& background : AdditionalBackgrounds) {
    if (background) background->SetAlpha(alpha);
  }
  tintContent(value ? State() : engine::ControlState::Disabled, false);
}

void ToggleWithCustomInteractability_core::OnPointerDown(engine::Pointer& pointer) {
  if (customInteractable) ToggleWithGraphicsContent::OnPointerDown(pointer);
}

void ToggleWithCustomInteractability_core::OnSubmitted() {
  if (customInteractable) ToggleWithGraphicsContent::OnSubmitted();
  OnToggleClicked(*this);
}

void ToggleWithCustomInteractability_core::ShowState(engine::ControlState state, bool instant) {
  if (customInteractable) ToggleWithGraphicsContent::ShowState(state, instant);
}

}  // namespace game
