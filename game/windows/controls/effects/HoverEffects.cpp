#include "game/windows/controls/effects/HoverEffects.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

void AdditionalButtonEffect::show(bool pointedAt, double seconds) {
  isPointedAt = pointedAt;
  if (!ButtonElement) return;
  if (OnlyAlpha) {
    engine::Move(engine::AlphaOf(*ButtonElement), pointedAt ? AlphaSelected : AlphaNormal, {.Duration = seconds});
  } else {
    engine::Move(engine::ColorOf(*ButtonElement), pointedAt ? ColorSelected : ColorNormal, {.Duration = seconds});
  }
}

void ChangeScaleOnHover::show(bool pointedAt, double seconds) {
  isPointedAt = pointedAt;
  if (Scaled && !IsSelected) ScaleTo(*Scaled, Size(), seconds);
}

}  // namespace game
