/*
 * Fades the background, text and icon of an empty seat between a look for hovering and one for
 * rest, on top of the hover effects of the base class.
 */
#include "kit/controls/buttons/EmptyPlayerSlotButtonWithCustomInteractability.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

void EmptyPlayerSlotButtonWithCustomInteractability::OnPointerEnter(engine::Pointer& pointer) {
  ButtonWithCustomInteractability_core::OnPointerEnter(pointer);
  light(ColorExtender::ModifyAlpha(ColorExtender::FromBytes(235, 225, 197), 0.4f), 1);
}

void EmptyPlayerSlotButtonWithCustomInteractability::OnPointerExit(engine::Pointer& pointer) {
  ButtonWithCustomInteractability_core::OnPointerExit(pointer);
  light(ColorExtender::ModifyAlpha(ColorExtender::FromBytes(48, 30, 25), 0.8f), 0.7f);
}

// `alpha` applies to the text and the icon only. The background takes its alpha from the colour,
// 0.4 under the pointer and 0.8 without it. Parts that aren't set are skipped.
void EmptyPlayerSlotButtonWithCustomInteractability::light(const glm::vec4& background, float alpha) {
  const engine::Pace pace{.Duration = 0.2};
  if (PlayerAddBackground) engine::Move(engine::ColorOf(*PlayerAddBackground), background, pace);
  if (AddPlayerText) engine::Move(engine::AlphaOf(*AddPlayerText), alpha, pace);
  if (PlusIcon) engine::Move(engine::AlphaOf(*PlusIcon), alpha, pace);
}

}  // namespace game
