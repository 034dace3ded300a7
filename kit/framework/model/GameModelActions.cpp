/*
 * Decides which actions a player may do, checks answers against them and performs them. An
 * expected action from the timeline is expanded by the systems into a list, which is cached for
 * one owner at a time. PerformAction judges an answer, moves its element from expected to current,
 * lets the responsible system work, and moves the element to the done ones. After that, blocked
 * actions are passed over, and the public PerformAction goes on with automatic answers until none
 * is left. Each change of the timeline must be followed by an invalidation, or the next question
 * is answered from an outdated list.
 */
#include "engine/storage/Log.h"
#include "game/foundation/DebugLogger_core.h"
#include "kit/framework/model/GameModel_core.h"

namespace game {

namespace {

/// The most updates of a list of expected actions. Systems that still change the list after that would go on forever.
constexpr int MostPasses = 1001;

// Makes the tag agree with the present state of the conditions, in both directions. Since it first
// looks for an existing tag, repeated calls don't pile up tags on the same action.
void updateConditionTag(ExpectedActionData_core& ead, const GameModel_core& gameModel) {
  const bool isTagged = ead.HasComponentOfType<ConditionNotFullfilled_Core>();
  const bool isFulfilled = ead.AllConditionFullfield(gameModel);
  if (isFulfilled && isTagged) ead.RemoveFirstComponentOfType<ConditionNotFullfilled_Core>();
  if (!isFulfilled && !isTagged) ead.Components.push_back(ConditionNotFullfilled_Core());
}

}  // namespace

// An empty list alone already counts as unknown in getExpectedActionsListFor; resetting the owner
// keeps both fields consistent.
void GameModel_core::invalidateCachedExpectedActionList() const {
  cachedExpectedActionListOwner = LogicConsts_core::InvalidId;
  cachedExpectedActionsList.clear();
}

// Undoing changes both the expected and the done actions, so both caches have to go.
void GameModel_core::forgetLists() const {
  invalidateCachedExpectedActionList();
  lastDoneTimelineListElementCached.reset();
}

ExpectedActionsList GameModel_core::GenerateExpectedActionsList(int32_t playerId) const {
  return getExpectedActionsListFor(Timeline->getExpectedTimelineElementFromExpectedAction(playerId));
}

// The cache is keyed by the owner and not by the element. A second element of the same owner would
// therefore get the old list if nobody invalidated it in between. An empty list is never taken
// from the cache but generated again. The caller gets his own list, so he can keep iterating while
// the cache is cleared.
ExpectedActionsList GameModel_core::getExpectedActionsListFor(const TimelineElement_core* element) const {
  const auto ead = element ? element->EAD.Share() : nullptr;
  const bool isKnown = ead && ead->OwnerPlayerId == cachedExpectedActionListOwner && !cachedExpectedActionsList.empty();
  if (!isKnown) {
    cachedExpectedActionsList = generateNewExpectedActionsListForExpected(ead);
    cachedExpectedActionListOwner = ead ? ead->OwnerPlayerId : LogicConsts_core::InvalidId;
  }
  return cachedExpectedActionsList;
}

// Lets the systems extend or replace entries until a whole pass changes nothing. Several passes
// are needed because an entry added by one system may be of interest to another that had its turn
// earlier.
ExpectedActionsList GameModel_core::generateNewExpectedActionsListForExpected(
    std::shared_ptr<ExpectedActionData_core> ead) const {
  ExpectedActionsList list;
  if (ead) list.push_back(std::move(ead));

  bool hasChanged = true;
  for (int pass = 0; hasChanged; ++pass) {
    // The passes 0 to 1000 run, which makes 1001 updates. Then the error is logged and the list is
    // used as it stands.
    if (pass == MostPasses) {
      DebugLogger_core::LogError("UpdateExpectedActionList would never end");
      break;
    }
    hasChanged = false;
    actionSystems->ForEachExpectedActionsSystem([&](ExpectedActionsSystem_core& system) {
      const auto answer = system.UpdateExpectedActionsList(list);
      if (answer == Boolean_core::True) hasChanged = true;
      // Such an answer is only logged. It doesn't count as a change, so it can't keep the loop
      // running.
      if (answer == Boolean_core::Invalid) {
        DebugLogger_core::LogError(fmt::format("Not implemented EAD system {}", engine::NameOf(typeid(system))));
      }
    });
  }

  // Virtual entries stay until the passes are over, so that the systems can still see them. They
  // are removed before the tagging, so conditions are evaluated only for actions that are really
  // offered.
  std::erase_if(list, [](const auto& entry) { return entry->IsVirtual == IsExpectedVirtual_core::True; });
  for (const auto& entry : list) updateConditionTag(*entry, *this);
  return list;
}

ActionStatus_core GameModel_core::IsActionExpected(const PerformedActionData_core& pad) const {
  std::shared_ptr<ExpectedActionData_core> expected;
  return IsActionExpected(pad, expected);
}

// Goes from the answer to its system, and from there to the class of expected action that the
// system handles. The first entry of exactly this class wins. `expected` is cleared first, so it's
// null whenever the result isn't Ok.
ActionStatus_core GameModel_core::IsActionExpected(const PerformedActionData_core& pad,
                                                   std::shared_ptr<ExpectedActionData_core>& expected) const {
  expected = nullptr;
  const auto* system = actionSystems->GetResponsibleActionSystem(pad);
  if (!system) return ActionStatus_core::ActionNotExpected;
  const auto list = GenerateExpectedActionsList(pad.OwnerPlayerId);
  const auto found =
      std::ranges::find_if(list, [&](const auto& entry) { return &entry->Class() == &system->ExpectedActionType; });
  if (found == list.end()) return ActionStatus_core::ActionNotExpected;
  expected = *found;
  return ActionStatus_core::Ok;
}

// The order of the checks decides which status the caller sees: a cancelled action is reported as
// such even if its conditions aren't met either. The system is asked last, and may rely on an
// expected action with fulfilled conditions. This isn't a pure query, as it may add a component to
// the expected action.
ActionStatus_core GameModel_core::IsActionLegal(const PerformedActionData_core& pad) {
  if (SafetyLevel > GameModelSafetyLevel_core::Normal) return ActionStatus_core::Ok;
  std::shared_ptr<ExpectedActionData_core> expected;
  if (const auto status = IsActionExpected(pad, expected); status != ActionStatus_core::Ok) return status;
  if (expected->HasComponentOfType<CancelledTag_Core>()) return ActionStatus_core::ActionCancelled;
  if (!expected->AllConditionFullfield(*this)) return ActionStatus_core::NotAllConditionWereFullfilled;
  addConcreteComponentIfVirtual(pad, *expected);
  return actionSystems->GetResponsibleActionSystem(pad)->IsActionLegal(pad);
}

// The timeline holds the virtual action, while the player has answered a concrete one from the
// generated list. This notes on the timeline which one it was. An existing note is overwritten, so
// checking several answers in turn leaves only the last. undoElement removes the note again.
void GameModel_core::addConcreteComponentIfVirtual(const PerformedActionData_core& pad,
                                                   const ExpectedActionData_core& concrete) {
  auto* expected = GetExpected(pad.OwnerPlayerId);
  if (!expected || expected->IsVirtual != IsExpectedVirtual_core::True) return;
  if (auto* component = expected->GetFirstComponentOfType<ConcreteExpected_core>()) {
    component->Expected = concrete;
  } else {
    expected->Components.push_back(ConcreteExpected_core(concrete));
  }
}

ActionStatus_core GameModel_core::IsCurrentActionSkippable(int32_t playerId) const {
  const auto* expected = GetExpected(playerId);
  if (!expected) return ActionStatus_core::NoCurrentActionOnTimeline;
  return expected->CanBeSkipped == SkipStateType_core::CanBeSkipped ? ActionStatus_core::Ok
                                                                    : ActionStatus_core::ActionCannotBeSkipped;
}

// Ok here means that the conditions are not met, so the action may be passed over. If they are
// met, the status is ActionCannotBeSkipped.
ActionStatus_core GameModel_core::IsCurrentActionConditionNotFullfilled(int32_t playerId) const {
  const auto* expected = GetExpected(playerId);
  if (!expected) return ActionStatus_core::NoCurrentActionOnTimeline;
  return expected->AllConditionFullfield(*this) ? ActionStatus_core::ActionCannotBeSkipped : ActionStatus_core::Ok;
}

/// Returns Ok if all actions that this player may do have the component Tag.
template <typename Tag>
ActionStatus_core GameModel_core::areCurrentExpecteds(int32_t playerId) const {
  // For an empty list, all_of is true and the result is Ok. PerformAction still refuses such an
  // answer if the timeline has no element for it.
  const auto isTagged = [](const auto& entry) { return entry->template HasComponentOfType<Tag>(); };
  return std::ranges::all_of(GenerateExpectedActionsList(playerId), isTagged) ? ActionStatus_core::Ok
                                                                              : ActionStatus_core::ActionNotExpected;
}

// Skipping, cancelling and passing over for unmet conditions are judged by the state of the
// expected actions, without asking a system. They must be sorted out before IsActionLegal, which
// looks for a responsible system. Only refusals by IsActionLegal are logged.
ActionStatus_core GameModel_core::judge(const PerformedActionData_core& pad) {
  const int32_t owner = pad.OwnerPlayerId;
  if (IsExactly<SkipPAD_Core>(pad)) return IsCurrentActionSkippable(owner);
  if (IsExactly<CancelPAD_Core>(pad)) return areCurrentExpecteds<CancelledTag_Core>(owner);
  if (IsExactly<ConditionNotFullfilledPAD_Core>(pad)) return areCurrentExpecteds<ConditionNotFullfilled_Core>(owner);
  const auto status = IsActionLegal(pad);
  if (status != ActionStatus_core::Ok) {
    const auto* expected = GetFirstExpected();
    engine::LogError("Action is not legal: {} .{}. {}", status.ToString(), pad.ToDebugString(),
                     expected ? expected->ToDebugString() : "");
  }
  return status;
}

ActionStatus_core GameModel_core::PerformAction(const PerformedActionData_core& pad, PerformType_Core performType) {
  if (const auto status = judge(pad); status != ActionStatus_core::Ok) return status;
  // Has to come before the first change, so that a refusal leaves the timeline untouched.
  if (!Timeline->FindElementFor(pad)) return ActionStatus_core::NoCurrentActionOnTimeline;

  Timeline->MoveExpectedActionToCurrent(pad);
  // From here on, the answer stored in the timeline is used instead of the caller's object, so
  // whatever the system keeps or changes belongs to the recorded action.
  const auto& answer = *Timeline->CurrentAction->PAD;
  // Stays Ok for answers without a system, such as a skipped action. A failure of the system is
  // returned at the end, but doesn't stop the steps below.
  auto status = ActionStatus_core::Ok;
  if (auto* system = actionSystems->GetResponsibleActionSystem(answer)) {
    status = system->PerformAction(answer);
    onPADPerformed(*system, answer, status);
  }
  // Must precede performAutomaticAction, which would otherwise judge the list from before this
  // action.
  invalidateCachedExpectedActionList();
  if (performType == PerformType_Core::Automatically) {
    Timeline->CurrentAction->Components.push_back(DoneAutomaticallyTag_Core());
  }
  Timeline->MoveCurrentActionToDone();
  performAutomaticAction();
  lastDoneTimelineListElementCached.reset();
  return status;
}

// Calls PerformAction, which calls this function again. A chain of blocked actions is thus passed
// over in one go, until a list has an entry worth waiting for.
ActionStatus_core GameModel_core::performAutomaticAction() {
  const auto list = GenerateExpectedActionsList(GetFirstExpectedOwnerId());
  const auto isNoReasonToWait = [](const auto& entry) {
    return entry->template HasComponentOfType<CancelledTag_Core>() ||
           entry->template HasComponentOfType<ConditionNotFullfilled_Core>() ||
           entry->template HasComponentOfType<AlwaysLegalTag_core>();
  };
  // The test for an empty list is needed because all_of is true for it, and front() would then
  // have no element to return.
  if (list.empty() || !std::ranges::all_of(list, isNoReasonToWait)) return ActionStatus_core::Ok;
  const int32_t owner = list.front()->OwnerPlayerId;
  if (list.front()->HasComponentOfType<CancelledTag_Core>()) {
    return PerformAction(CancelPAD_Core(owner), PerformType_Core::Automatically);
  }
  return PerformAction(ConditionNotFullfilledPAD_Core(owner), PerformType_Core::Automatically);
}

// Each round performs at most one automatic action, and `goesOn` becomes false when there was none
// or it failed. The returned status is that of the last round, so it can report a failed automatic
// action although the player's own one was performed.
ActionStatus_core GameModel_core::PerformAction(const PerformedActionData_core& pad) {
  auto status = PerformAction(pad, PerformType_Core::Manually);
  bool goesOn = status == ActionStatus_core::Ok;
  while (goesOn) status = makeNextAutomaticAction(goesOn);
  lastDoneTimelineListElementCached.reset();
  return status;
}

/// Performs the next automatic action, if there is one. In a parallel turn the controller comes first, then the players
/// in their order.
ActionStatus_core GameModel_core::makeNextAutomaticAction(bool& anyAutomaticActionDone) {
  if (Timeline->CurrentTurnType != TurnType_core::Parallel) {
    return makeAutomaticActions(getExpectedActionsListFor(GetFirstExpectedTimelineElement()), anyAutomaticActionDone);
  }
  auto status = makeAutomaticActions(GenerateExpectedActionsList(LogicConsts_core::ControllerActionPlayerID),
                                     anyAutomaticActionDone);
  // Stops after the first action done, since it may have changed what the others can do. If player
  // 1 acts automatically, player 2 isn't asked in this call; the next call begins with the
  // controller again.
  for (size_t i = 0; i < Players.size() && status == ActionStatus_core::Ok && !anyAutomaticActionDone; ++i) {
    status = makeAutomaticActions(GenerateExpectedActionsList(Players[i]->Id), anyAutomaticActionDone);
  }
  return status;
}

/// Performs the first automatic action of the list, if there is one.
ActionStatus_core GameModel_core::makeAutomaticActions(const ExpectedActionsList& list, bool& anyAutomaticActionDone) {
  // Reset before anything else, as the loop in PerformAction would never end with a value left
  // over from the previous round.
  anyAutomaticActionDone = false;
  auto status = ActionStatus_core::Ok;
  for (const auto& ead : list) {
    auto* system = actionSystems->GetResponsibleActionSystem(*ead);
    if (!system) {
      status = ActionStatus_core::NoResponsibleSystem;
      DebugLogger_core::LogError(status.ToString());
      // Later entries still get their chance. If none of them acts, the caller receives
      // NoResponsibleSystem, which ends the search for automatic actions.
      continue;
    }
    if (system->IsActionAutomaticNow(*ead) != Boolean_core::True) continue;
    const auto pad = system->GetAutomaticAction(*ead);
    if (!pad) {
      status = ActionStatus_core::NoAutomaticAction;
      DebugLogger_core::LogError(status.ToString());
      break;
    }
    // This clears the cached list. The loop isn't affected, because `list` is a separate copy, and
    // it's left right afterwards.
    status = PerformAction(*pad, PerformType_Core::Automatically);
    anyAutomaticActionDone = status == ActionStatus_core::Ok;
    break;
  }
  return status;
}

}  // namespace game
