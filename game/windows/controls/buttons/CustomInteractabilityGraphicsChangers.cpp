/*
 * Shows the state of a control by tinting its graphics, or its availability by fading an overlay.
 * The default changer replays the control's last state whenever the availability changes, so both
 * kinds of change end in the same tint.
 */
#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

ICustomInteractable* CustomInteractabilityGraphicsChangerBase_core::customInteractableComponent() {
  auto* found = GetNode().Find<ICustomInteractable>();
  if (!found) DebugLogger_core::Log("Couldn't find custom interactable component");
  return found;
}

void DefaultCustomInteractabilityGraphicsChanger_core::DoStateTransition(engine::ControlState state, bool instant) {
  const auto* interactable = customInteractableComponent();
  if (!interactable) return;
  // The mark outranks the state: an unavailable control under the pointer still gets the Disabled
  // colour.
  tint(interactable->IsCustomInteractable() ? state : engine::ControlState::Disabled, instant);
}

void DefaultCustomInteractabilityGraphicsChanger_core::RefreshCustomInteractabilityGraphics(bool) {
  if (const auto* interactable = customInteractableComponent()) {
    DoStateTransition(interactable->CustomSelectionState(), true);
  }
}

void DefaultCustomInteractabilityGraphicsChanger_core::tint(engine::ControlState state, bool instant) {
  const auto* control = GetNode().Find<engine::Control>();
  if (!control) return;
  // The list is kept after the first tint that finds graphics.
  if (content.IsEmpty()) content.Gather(GetNode());
  content.Tint(ContentColor(control->Colors(), state), instant ? 0 : control->Colors().FadeTime);
}

// Leaves out the base's version, so the mark moves only the overlay, while the tint follows the
// plain state.
void SimpleOverlayCustomInteractabilityGraphics_core::RefreshCustomInteractabilityGraphics(bool customInteractable) {
  if (Overlay) engine::Move(engine::AlphaOf(*Overlay), customInteractable ? 0 : 1, {.Duration = 0.1});
}

}  // namespace game
