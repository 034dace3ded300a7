#pragma once

#include "game/windows/controls/buttons/ControlLayers.h"
#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"

namespace game {

/// The look of this game's buttons: they grow and glow under the pointer, and fade while they are not available.
class TolvarineCustomInteractabilityGraphicsChanger : public CustomInteractabilityGraphicsChangerBase_core,
                                                      public ControlLayers,
                                                      public engine::PointerEnterHandler,
                                                      public engine::PointerExitHandler {
public:
  void DoStateTransition(engine::ControlState state, bool instant) override;
  void RefreshCustomInteractabilityGraphics(bool customInteractable) override;

  void OnPointerEnter(engine::Pointer&) override { show(true); }
  void OnPointerExit(engine::Pointer&) override { show(false); }

protected:
  void OnDisabled() override;

private:
  void show(bool isOver);
  bool isAvailable() const;

  bool isDisabled = false;
};

}  // namespace game
