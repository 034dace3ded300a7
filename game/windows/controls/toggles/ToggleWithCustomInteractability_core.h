#pragma once

#include <string>

#include "game/windows/controls/toggles/ToggleWithGraphicsContent.h"

namespace game {

/// A toggle that can be marked as unavailable. Clicks don't change its value then, but still raise OnToggleClicked.
class ToggleWithCustomInteractability_core : public ToggleWithGraphicsContent {
public:
  bool IsCustomInteractable() const { return customInteractable; }
  void SetCustomInteractable(bool value);
  /// Raised at every click, also while the toggle is unavailable.
  engine::Event<void(ToggleWithCustomInteractability_core& sender)> OnToggleClicked;

  // The graphics of the toggle, which its builder sets. Each may be missing.
  engine::Ref<engine::Graphic> Shadow;
  engine::Ref<engine::Graphic> Background;
  std::vector<engine::Ref<engine::Graphic>> AdditionalBackgrounds;
  /// The graphic that covers the toggle while it is unavailable.
  engine::Ref<engine::Graphic> Overlay;

  std::string InactiveSound = "SOUND_INACTIVE_CLICK";
  float DisabledAlpha = 0.2f;
  float ShadowEnabledAlpha = 0.5f;
  float OverlayAlpha = 0.6f;
  float BackgroundEnabledAlpha = 1;

  void OnPointerDown(engine::Pointer& pointer) override;
  void OnSubmitted() override;

protected:
  void ShowState(engine::ControlState state, bool instant) override;

private:
  bool customInteractable = true;
};

using ToggleWithCustomInteractability = ToggleWithCustomInteractability_core;

}  // namespace game
