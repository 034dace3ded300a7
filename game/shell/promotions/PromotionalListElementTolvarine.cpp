/*
 * Marks the selected element: its glow fades in or out, while its button changes at once between
 * normal size and 1.08 times that.
 */
#include "game/shell/promotions/PromotionalListElementTolvarine.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

constexpr double GlowTime = 0.4;
constexpr float SelectedScale = 1.08f;

}  // namespace

void PromotionalListElementTolvarine::SetSelected(bool value) {
  FadeLayer(Glow, value ? 1 : 0, GlowTime);
  Button->GetTransform().SetLocalScale(glm::vec3(value ? SelectedScale : 1));
}

}  // namespace game
