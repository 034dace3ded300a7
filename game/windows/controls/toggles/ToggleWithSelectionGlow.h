#pragma once

#include "game/windows/controls/toggles/ToggleWithCustomInteractability_core.h"

namespace game {

/// A toggle that glows under the pointer.
class ToggleWithSelectionGlow : public ToggleWithCustomInteractability {
public:
  engine::Ref<engine::Graphic> Glow;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;

protected:
  void OnDisabled() override;

private:
  void showHover(bool value);

  bool isHovered = false;
};

}  // namespace game
