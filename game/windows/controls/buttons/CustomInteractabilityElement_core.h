#pragma once

#include <string>

#include "engine/interface/Handlers.h"
#include "game/windows/controls/buttons/ICustomInteractable.h"

namespace game {

/// Holds for the control on the same node whether it is available, and tells those who show it.
class CustomInteractabilityElement_core : public engine::Component,
                                          public engine::PointerEnterHandler,
                                          public engine::PointerExitHandler {
public:
  bool IsCustomInteractable() const { return customInteractable; }
  void SetCustomInteractable(bool value);
  /// What a click sounds like while it is not available.
  std::string InactiveSound = "SOUND_INACTIVE_CLICK";
  engine::ControlState CustomSelectionState() const { return state; }
  void DoStateTransition(engine::ControlState newState, bool instant);

  engine::Event<void(CustomInteractabilityElement_core&)> OnPointerEntered;
  engine::Event<void(CustomInteractabilityElement_core&)> OnPointerExited;
  engine::Event<void(CustomInteractabilityElement_core&, engine::ControlState)>
      OnCustomInteractabilityElementChangedState;

  void OnPointerEnter(engine::Pointer&) override { OnPointerEntered(*this); }
  void OnPointerExit(engine::Pointer&) override { OnPointerExited(*this); }

private:
  bool customInteractable = true;
  engine::ControlState state = engine::ControlState::Normal;
};

}  // namespace game
