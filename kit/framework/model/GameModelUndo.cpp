/*
 * Takes back done actions and makes them expected again. The undo functions pick elements from the
 * done actions, let judgeUndo decide, and pass them to undoElement, which reverses the work of
 * PerformAction. Judging changes nothing, so all refusals come before the first change. Elements
 * must be undone from the newest to the oldest, because each system expects the state that its
 * action left behind.
 */
#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Whether this performed action holds no answer of a player: it was skipped or cancelled, or its condition wasn't met.
bool GameModel_core::isPadSpecialEmptyAction(const PerformedActionData_core& pad) {
  return dynamic_cast<const SkipPAD_Core*>(&pad) || dynamic_cast<const ConditionNotFullfilledPAD_Core*>(&pad) ||
         dynamic_cast<const CancelPAD_Core*>(&pad);
}

// An answer with a system is judged by that system. Without one, only the special empty actions
// can be undone, as no system has changed the game for them.
ActionStatus_core GameModel_core::CanActionBeUndo(const PerformedActionData_core& pad) const {
  if (auto* system = actionSystems->GetResponsibleActionSystem(pad)) return system->CanActionBeUndo(pad);
  return isPadSpecialEmptyAction(pad) ? ActionStatus_core::Ok : ActionStatus_core::UnknownError;
}

ActionStatus_core GameModel_core::CanActionBeUndo(const TimelineElement_core& element) const {
  if (!element.EAD || !element.PAD) return ActionStatus_core::ActionCannotBeUndo;
  // A real answer has the same system as its expected action, and then a fixed CanBeUndo decides.
  // If the action was skipped, the systems differ, and the performed action is judged instead. The
  // same happens for ItDepends, where the decision is left to the system.
  const bool isAnswer = actionSystems->GetResponsibleActionSystem(*element.PAD) ==
                        actionSystems->GetResponsibleActionSystem(*element.EAD);
  const bool canBeUndone = isAnswer && element.EAD->CanBeUndo != UndoStateType_core::ItDepends
                               ? element.EAD->CanBeUndo != UndoStateType_core::CanNotBeUndo
                               : CanActionBeUndo(*element.PAD) == ActionStatus_core::Ok;
  return canBeUndone ? ActionStatus_core::Ok : ActionStatus_core::ActionCannotBeUndo;
}

ActionStatus_core GameModel_core::CanUndoLastDoneAction(int32_t playerId, bool includeControllerActions) const {
  const auto* element = Timeline->GetLastDoneTimelineElementFromDoneActions(playerId, includeControllerActions);
  return element ? CanActionBeUndo(*element) : ActionStatus_core::ActionCannotBeUndo;
}

// Force only leaves out the question to the rules. An answer and a system that can reverse it are
// needed in any case, except for special empty actions, which are accepted right away.
ActionStatus_core GameModel_core::judgeUndo(const TimelineElement_core& element, bool forceUndo) const {
  if (!element.PAD) return ActionStatus_core::UnknownError;
  if (!actionSystems->GetResponsibleActionSystem(*element.PAD)) {
    return isPadSpecialEmptyAction(*element.PAD) ? ActionStatus_core::Ok
                                                 : ActionStatus_core::NoActionToUndoFotThisPlayer;
  }
  return forceUndo ? ActionStatus_core::Ok : CanActionBeUndo(element);
}

ActionStatus_core GameModel_core::undoAction(int32_t playerId, bool forceUndo) {
  auto* element = Timeline->GetLastDoneTimelineElementFromDoneActions(playerId, true);
  if (!element) return ActionStatus_core::UnknownError;
  const auto status = judgeUndo(*element, forceUndo);
  return status == ActionStatus_core::Ok ? undoElement(*element) : status;
}

ActionStatus_core GameModel_core::undoAllLastDoneActions(bool forceUndo) {
  auto elements = Timeline->GetAllLastDoneTimelineElements(true);
  // All elements are judged before the first is undone. Otherwise a refusal in the middle would
  // leave half of the actions undone.
  const auto mayBeUndone = [&](const auto* element) { return judgeUndo(*element, forceUndo) == ActionStatus_core::Ok; };
  if (elements.empty() || !std::ranges::all_of(elements, mayBeUndone)) return ActionStatus_core::UnknownError;
  for (auto* element : std::views::reverse(elements)) {
    if (const auto status = undoElement(*element); status != ActionStatus_core::Ok) return status;
  }
  return ActionStatus_core::Ok;
}

/// Undoes an action: first the answer by its system, then the results from the newest to the oldest. Finally removes
/// the components that the framework has added.
ActionStatus_core GameModel_core::undoElement(TimelineElement_core& element) {
  forgetLists();
  Timeline->MoveActionFromDoneToCurrent(element);
  auto* system = actionSystems->GetResponsibleActionSystem(*element.PAD);
  auto status = system ? system->UndoPerformAction(*element.PAD) : ActionStatus_core::Ok;
  // A result is removed only after its system has undone it. With the results A, B and C, a
  // failure at B leaves A and B in the list.
  while (status == ActionStatus_core::Ok && !element.Results.empty()) {
    const auto& result = *element.Results.back();
    auto* resultSystem = actionSystems->GetResponsibleResultSystem(result);
    status = resultSystem ? resultSystem->UndoResult(result) : ActionStatus_core::NoResponsibleSystem;
    if (status == ActionStatus_core::Ok) element.Results.pop_back();
  }
  if (status != ActionStatus_core::Ok) {
    // The game is now inconsistent, as the returned status tells. The action stays among the done ones.
    Timeline->MoveCurrentActionToDone();
    return status;
  }
  // These components belong to the attempt that is being undone. The action will be expected anew,
  // so its conditions and its concrete form must be determined again.
  element.EAD->RemoveFirstComponentOfType<ConcreteExpected_core>();
  element.EAD->RemoveFirstComponentOfType<ConditionNotFullfilled_Core>();
  element.RemoveFirstComponentOfType<DoneAutomaticallyTag_Core>();
  Timeline->MoveCurrentActionToExpected();
  return ActionStatus_core::Ok;
}

}  // namespace game
