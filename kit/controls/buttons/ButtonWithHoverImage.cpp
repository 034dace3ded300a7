/*
 * Fades a picture in and out with the pointer and makes an unavailable button look faint through
 * its control colours. The two effects are independent, so the picture also appears on an
 * unavailable button.
 */
#include "kit/controls/buttons/ButtonWithHoverImage.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"

namespace game {

namespace {

constexpr float UnavailableAlpha = 0.25f;

engine::ControlColors colorsFor(bool isAvailable) {
  engine::ControlColors colors;
  colors.FadeTime = 0;
  // The disabled state is faint in both cases. For an unavailable button the loop gives the other
  // four states the same alpha of 0.25.
  colors.Disabled = {1, 1, 1, UnavailableAlpha};
  if (isAvailable) return colors;
  for (glm::vec4* color : {&colors.Normal, &colors.Highlighted, &colors.Pressed, &colors.Selected}) {
    color->a = UnavailableAlpha;
  }
  return colors;
}

}  // namespace

void ButtonWithHoverImage::SetCustomInteractable(bool value) {
  customInteractable = value;
  SetColors(colorsFor(value));
}

void ButtonWithHoverImage::OnPointerEnter(engine::Pointer& pointer) {
  ButtonWithGraphicsContent::OnPointerEnter(pointer);
  if (HoverImage) engine::Move(engine::AlphaOf(*HoverImage), AlphaOnHover, {.Duration = 0.3});
}

void ButtonWithHoverImage::OnPointerExit(engine::Pointer& pointer) {
  ButtonWithGraphicsContent::OnPointerExit(pointer);
  if (HoverImage) engine::Move(engine::AlphaOf(*HoverImage), 0, {.Duration = 0.3});
}

}  // namespace game
