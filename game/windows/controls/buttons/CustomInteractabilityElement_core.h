#pragma once

#include <string>

#include "engine/interface/Handlers.h"
#include "game/windows/controls/buttons/ICustomInteractable.h"

namespace game {

/// Stores whether the control on the same node is available, and passes each change of its state to the graphics
/// changers on this node.
class CustomInteractabilityElement_core : public engine::Component,
                                          public engine::PointerEnterHandler,
                                          public engine::PointerExitHandler {
public:
  bool IsCustomInteractable() const { return customInteractable; }
  void SetCustomInteractable(bool value);
  /// The sound of a click while the control is unavailable.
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
