#include "kit/controls/effects/BlendSwitchBetweenGraphics_core.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

void BlendSwitchBetweenGraphics_core::SwitchTo(int index, bool animating) {
  if (index < 0 || index >= std::ssize(Graphics)) return;
  for (int i = 0; i < std::ssize(Graphics); ++i) {
    const float alpha = i == index ? 1 : 0;
    if (animating) {
      FadeLayer(Graphics[i], alpha, AnimationDuration);
    } else {
      SetLayer(Graphics[i], alpha);
    }
  }
}

}  // namespace game
