/*
 * Moves the actions of a game between three places that own them: ExpectedActions, CurrentAction
 * and DoneActions. An answer takes its element from the expected list to CurrentAction, where
 * results are added, and then to the end of the done list; undoing leads the same way back.
 * Elements added meanwhile get an id from idsToReuse or lastUsedId and are noted as results of the
 * current action. The searches return pointers to elements that the timeline still owns.
 */
#include "kit/framework/timeline/Timeline_core.h"

#include <stdexcept>

#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

TimelineElement_core* withId(const std::ranges::range auto& elements, int32_t id) {
  const auto found = std::ranges::find_if(elements, [&](const auto& element) { return element->Id == id; });
  return found == elements.end() ? nullptr : found->get();
}

}  // namespace

void Timeline_core::AddListOfEAD(const std::vector<Owned<ExpectedActionData_core>>& list) {
  for (const auto& ead : std::views::reverse(list)) AddEAD(*ead);
}

void Timeline_core::InsertEADAfterTimelineElementOfId(const ExpectedActionData_core& ead,
                                                      int32_t afterTimelineElementId) {
  InsertEAD(ead, placeBehind(afterTimelineElementId));
}

void Timeline_core::InsertListOfEADAfterTimelineElementOfId(const std::vector<Owned<ExpectedActionData_core>>& list,
                                                            int32_t afterTimelineElementId) {
  const int32_t place = placeBehind(afterTimelineElementId);
  // Each insertion at the same place pushes the earlier ones back, so the list is walked from its
  // end: for A, B, C, first C goes in, then B before it, then A.
  for (const auto& ead : std::views::reverse(list)) InsertEAD(*ead, place);
}

int32_t Timeline_core::placeBehind(int32_t timelineElementId) const {
  const auto& list = ExpectedActions.List;
  const auto found = std::ranges::find_if(list, [&](const auto& element) { return element->Id == timelineElementId; });
  // An element at index 3 gives place 4; an unknown id gives 1, right behind the first expected
  // element.
  return found == list.end() ? 1 : static_cast<int32_t>(found - list.begin()) + 1;
}

void Timeline_core::addEADAtIndex(const ExpectedActionData_core& ead, int32_t index) {
  // Freed ids go first: with lastUsedId 7 and id 5 freed, the next elements get 5, then 8. The id
  // is marked as used only after the insertion, because that can throw.
  const int32_t id = idsToReuse.empty() ? lastUsedId + 1 : idsToReuse.back();
  addEADWithTimelineId(ead, index, id);
  if (idsToReuse.empty()) {
    lastUsedId = id;
  } else {
    idsToReuse.pop_back();
  }
  if (CurrentAction) AddRADToCurrentAction(ActionInsertedToTimelineRAD_core(id, ead.Class()));
}

void Timeline_core::addEADWithTimelineId(const ExpectedActionData_core& ead, int32_t index, int32_t timelineId) {
  auto& list = ExpectedActions.List;
  if (index < 0 || index > ExpectedActions.Count()) throw std::out_of_range("there is no such place on the timeline");
  list.insert(list.begin() + index, std::make_unique<TimelineElement_core>(timelineId, ead));
}

ActionStatus_core Timeline_core::UndoAddEAD(int32_t elementId) {
  const auto* element = withId(ExpectedActions.List, elementId);
  if (!element) return ActionStatus_core::Unknown;
  take(ExpectedActions, *element);
  // The element was destroyed with the unused result of take, so its id comes from the parameter.
  // The id freed last is given out first: after 8 and then 7 were freed, the next elements get 7,
  // then 8.
  idsToReuse.push_back(elementId);
  return ActionStatus_core::Ok;
}

Owned<TimelineElement_core> Timeline_core::take(DozezList_core<TimelineElement_core>& list,
                                                const TimelineElement_core& element) {
  const auto found = std::ranges::find(list.List, &element, &Owned<TimelineElement_core>::get);
  if (found == list.List.end()) return {};
  // Moved out before the erase, which would otherwise destroy the element.
  auto taken = std::move(*found);
  list.List.erase(found);
  return taken;
}

TimelineElement_core* Timeline_core::FindElementFor(const PerformedActionData_core& pad) const {
  auto* element = getExpectedTimelineElementFromExpectedAction(pad.OwnerPlayerId);
  // An answer with this tag may take the first element even if another player is expected.
  if (!element && pad.HasComponentOfType<AlwaysLegalTag_core>()) element = GetFirstExpectedTimelineElement();
  return element;
}

void Timeline_core::MoveExpectedActionToCurrent(const PerformedActionData_core& pad) {
  const auto* element = FindElementFor(pad);
  if (!element) throw std::logic_error(fmt::format("nothing is expected for this answer: {}", pad.ToDebugString()));
  CurrentAction = take(ExpectedActions, *element);
  // An undone element comes back with its old components and results, since
  // MoveCurrentActionToExpected drops just the answer. They must not mix with those of the new
  // answer.
  CurrentAction->Components.clear();
  CurrentAction->Results.clear();
  CurrentAction->PAD = pad;
}

void Timeline_core::MoveCurrentActionToDone() {
  DoneActions.List.push_back(std::move(CurrentAction));
}

ActionStatus_core Timeline_core::MoveActionFromDoneToCurrent(TimelineElement_core& element) {
  auto taken = take(DoneActions, element);
  if (!taken) return ActionStatus_core::Unknown;
  // Assigned only once the element was found, so a failed call leaves CurrentAction as it was.
  CurrentAction = std::move(taken);
  return ActionStatus_core::Ok;
}

ActionStatus_core Timeline_core::MoveLastDoneActionToCurrent(int32_t playerId) {
  auto* element = GetLastDoneTimelineElementFromDoneActions(playerId, true);
  return element ? MoveActionFromDoneToCurrent(*element) : ActionStatus_core::UnknownError;
}

void Timeline_core::MoveCurrentActionToExpected() {
  CurrentAction->PAD = {};
  ExpectedActions.List.insert(ExpectedActions.List.begin(), std::move(CurrentAction));
}

ActionStatus_core Timeline_core::AddRADToCurrentAction(const ResultActionData_core& rad) {
  if (!CurrentAction) return ActionStatus_core::NoCurrentActionOnTimeline;
  CurrentAction->Results.push_back(rad);
  return ActionStatus_core::Ok;
}

void Timeline_core::AddActionsToDone(const std::vector<Owned<TimelineElement_core>>& list) {
  DoneActions.List.insert(DoneActions.List.end(), list.begin(), list.end());
}

TimelineElement_core* Timeline_core::GetFirstExpectedTimelineElement() const {
  return ExpectedActions.List.empty() ? nullptr : ExpectedActions.List.front().get();
}

ExpectedActionData_core* Timeline_core::GetFirstExpected() const {
  const auto* element = GetFirstExpectedTimelineElement();
  return element ? element->EAD.get() : nullptr;
}

TimelineElement_core* Timeline_core::getExpectedTimelineElementFromExpectedAction(int32_t playerId) const {
  auto* first = GetFirstExpectedTimelineElement();
  if (first && first->EAD->OwnerPlayerId == playerId) return first;
  // Outside parallel turns only the first expected element counts. In parallel turns, with owners
  // 1, 2 and 3, player 3 gets the third element, but null if a change of turn type is expected
  // before it.
  if (CurrentTurnType != TurnType_core::Parallel) return nullptr;
  for (const auto& element : ExpectedActions) {
    if (expects<ChangeCurrentTurnTypeEAD_core>(*element, AnyPlayer)) return nullptr;
    if (element->EAD->OwnerPlayerId == playerId) return element.get();
  }
  return nullptr;
}

TimelineElement_core* Timeline_core::GetLastDoneTimelineElement(int32_t playerId, int32_t offset) const {
  if (offset < 0) return nullptr;
  return findDone([&](const TimelineElement_core& element) {
    // The owner is tested first, so offset counts down only at the player's own elements. With
    // done owners 1, 2, 1, player 1 and offset 1, the newest element lowers offset to 0, the
    // middle one is passed over and the oldest is returned.
    return Step{isOf(element.EAD->OwnerPlayerId, playerId) && offset-- == 0, false};
  });
}

PerformedActionData_core* Timeline_core::GetLastPerformedAction(int32_t offset) const {
  const auto* element = GetLastDoneTimelineElement(AnyPlayer, offset);
  return element ? element->PAD.get() : nullptr;
}

TimelineElement_core* Timeline_core::GetLastDoneNotAutomaticTimelineElement(int32_t playerId) const {
  return findDone([&](const TimelineElement_core& element) {
    return Step{isOf(element.EAD->OwnerPlayerId, playerId) && element.WasDoneManually(), false};
  });
}

TimelineElement_core* Timeline_core::GetLastDoneTimelineElementFromDoneActions(
    int32_t playerId, bool includeControllerActionPlayerID) const {
  return findDone([&](const TimelineElement_core& element) {
    const int32_t owner = element.EAD->OwnerPlayerId;
    const bool isController = owner == LogicConsts_core::ControllerActionPlayerID;
    return Step{isOf(owner, playerId) || (includeControllerActionPlayerID && isController), false};
  });
}

TimelineElement_core* Timeline_core::GetDoneTimelineListElementWithId(int32_t id) const {
  return withId(std::views::reverse(DoneActions.List), id);
}

TimelineElement_core* Timeline_core::GetLastDoneActionWithCertainPAD(const PerformedActionData_core& pad) const {
  return findDone([&](const TimelineElement_core& element) {
    // Only the exact class is compared; the contents of pad don't matter.
    return Step{element.PAD && &element.PAD->Class() == &pad.Class(), false};
  });
}

// Walks back from the newest action up to and including the first that wasn't done automatically.
// For manual 1, automatic 2, manual 3 and automatic 4, it returns 3 and 4, oldest first. In
// parallel turns it goes on past manual actions, unless ignoreParallelTurns is set.
Timeline_core::Elements Timeline_core::GetAllLastDoneTimelineElements(bool ignoreParallelTurns) const {
  TurnType_core turnType = CurrentTurnType;
  auto elements = collectDone([&](const TimelineElement_core& element) {
    if (element.PAD && IsExactly<ChangeCurrentTurnTypePAD_core>(*element.PAD)) {
      const auto* change = element.GetFirstResultOfType<CurrentTurnTypeChangedRAD_core>();
      // Going back over a change of turn type restores the type that held before it, which already
      // decides whether the walk stops at this element.
      if (change) turnType = change->PreviousTurnType;
    }
    const bool goesOn = turnType == TurnType_core::Parallel && !ignoreParallelTurns;
    return Step{true, !element.HasComponentOfType<DoneAutomaticallyTag_Core>() && !goesOn};
  });
  std::ranges::reverse(elements);
  return elements;
}

void Timeline_core::DebugLogExpected() const {
  std::string text;
  for (const auto& element : ExpectedActions) {
    text += fmt::format("{} : {}, ", element->EAD->Class().Name, element->EAD->OwnerPlayerId);
  }
  DebugLogger_core::Log(text);
}

void Timeline_core::DebugLastDone(int32_t howMany) const {
  std::string text;
  // With 10 done actions and howMany 3, first is 7, which leaves the last three. A negative
  // howMany takes the whole list.
  const int32_t first = howMany < 0 ? 0 : std::max(0, DoneActions.Count() - howMany);
  for (const auto& element : std::views::drop(DoneActions.List, first)) {
    if (element->PAD) text += fmt::format("{} : {}, ", element->PAD->Class().Name, element->PAD->OwnerPlayerId);
  }
  DebugLogger_core::Log(text);
}

}  // namespace game
