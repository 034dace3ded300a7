#pragma once

#include "kit/controls/buttons/ButtonWithCustomInteractability_core.h"

namespace game {

/// The button of an empty seat, which adds a player.
class EmptyPlayerSlotButtonWithCustomInteractability : public ButtonWithCustomInteractability_core {
public:
  engine::Ref<engine::Graphic> PlayerAddBackground;
  engine::Ref<engine::Graphic> AddPlayerText;
  engine::Ref<engine::Graphic> PlusIcon;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;

private:
  void light(const glm::vec4& background, float alpha);
};

}  // namespace game
