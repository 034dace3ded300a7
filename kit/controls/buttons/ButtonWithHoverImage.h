#pragma once

#include "game/windows/controls/buttons/ButtonWithGraphicsContent.h"

namespace game {

/// A button with a picture that appears under the pointer. The button can look as if it were not available.
class ButtonWithHoverImage : public ButtonWithGraphicsContent {
public:
  engine::Ref<engine::Graphic> HoverImage;
  float AlphaOnHover = 0.15f;

  bool IsCustomInteractable() const { return customInteractable; }
  /// Shows by the colours alone whether the button is available. An unavailable button can still be clicked.
  void SetCustomInteractable(bool value);

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;

private:
  bool customInteractable = true;
};

}  // namespace game
