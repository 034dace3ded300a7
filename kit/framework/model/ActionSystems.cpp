/*
 * Holds the shared defaults of the action systems: whether a system updates the lists of expected
 * actions, and whether and how an action is answered automatically. The update behaviour is kept
 * as a component of the system. The automatic answer to an action that refers to earlier ones
 * depends on whether the last one in that chain was skipped.
 */
#include "kit/framework/model/ActionSystems.h"

#include "game/foundation/DebugLogger_core.h"
#include "kit/framework/model/GameModel_core.h"

namespace game {

using Behaviour = ExpectedActionListUpdatingBehaviourComponent_core;

ExpectedActionListUpdatingBehaviour_core ExpectedActionsSystem_core::GetUpdateBehaviour() const {
  const auto* component = GetFirstComponentOfType<Behaviour>();
  return component ? component->Behaviour : ExpectedActionListUpdatingBehaviour_core::Updates;
}

void ExpectedActionsSystem_core::setUpdateBehaviour(ExpectedActionListUpdatingBehaviour_core behaviour) {
  // An existing component is changed in place, so that repeated calls don't pile up components.
  if (auto* component = GetFirstComponentOfType<Behaviour>()) {
    component->Behaviour = behaviour;
  } else {
    Components.push_back(Behaviour(behaviour));
  }
}

Boolean_core PerformedActionsSystem_core::IsActionAutomaticNow(const ExpectedActionData_core& ead) {
  switch (ead.AutomationType()) {
    case AutomationType_core::StaticAutomatic:
      return Boolean_core::True;
    case AutomationType_core::Never:
      return Boolean_core::False;
    case AutomationType_core::DynamicAutomatic:
      if (isActionAutomaticReferencedElementWise(ead)) return Boolean_core::True;
      DebugLogger_core::LogError("An action with the AutomationType DynamicAutomatic has to override this function");
      return Boolean_core::Invalid;
    case AutomationType_core::Invalid:
      DebugLogger_core::LogError(fmt::format("An action has no AutomationType: {}", ead.Class().Name));
      return Boolean_core::Invalid;
  }
  return Boolean_core::Invalid;
}

Owned<PerformedActionData_core> PerformedActionsSystem_core::GetAutomaticAction(const ExpectedActionData_core& ead) {
  // An empty result means that there is no automatic answer; otherwise the skip is made in the
  // name of the owner of the expected action.
  if (!isActionAutomaticReferencedElementWise(ead)) return {};
  return SkipPAD_Core(ead.OwnerPlayerId);
}

// Follows the references from action to action and judges just the last one reached. If the action
// refers to element 7, and 7 to element 4, which refers to none, the answer to 4 decides. Without
// a reference, or if an element isn't among the done ones, the result is false.
bool PerformedActionsSystem_core::isActionAutomaticReferencedElementWise(const ExpectedActionData_core& ead) const {
  const auto& timeline = *gameModel.Timeline;
  const TimelineElement_core* element = nullptr;
  const auto* reference = ead.GetFirstComponentOfType<ReferencedTimelineElementID_core>();
  // The limit ends chains that lead back to themselves.
  for (int32_t left = timeline.DoneActions.Count(); reference && left > 0; --left) {
    element = timeline.GetDoneTimelineListElementWithId(reference->ReferencedTimelineElementId);
    if (!element) return false;
    reference = element->EAD->GetFirstComponentOfType<ReferencedTimelineElementID_core>();
  }
  return element && dynamic_cast<const SkipPAD_Core*>(element->PAD.get());
}

}  // namespace game
