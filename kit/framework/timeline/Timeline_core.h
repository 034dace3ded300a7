#pragma once

#include <ranges>

#include "kit/framework/records/ActionStatus_core.h"
#include "kit/framework/records/BuiltInActions.h"
#include "kit/framework/records/DozezList_core.h"
#include "kit/framework/timeline/TimelineElement_core.h"

namespace game {

/// What a game expects, next one first; what is being done; and what was done, oldest first. Elements move between
/// these places. It keeps its own copies of what it is given.
///
/// Player ids: AnyPlayer asks for all. Kinds of actions include classes derived from them, unless it says "exactly".
class Timeline_core : public RecordOf<Timeline_core, EntityRecord> {
public:
  using Elements = std::vector<TimelineElement_core*>;
  static constexpr int32_t AnyPlayer = LogicConsts_core::InvalidId;

  DozezList_core<TimelineElement_core> ExpectedActions;
  DozezList_core<TimelineElement_core> DoneActions;
  /// Only while it is being done.
  Owned<TimelineElement_core> CurrentAction;
  TurnType_core CurrentTurnType = TurnType_core::InSeries;

  // Adding what is expected. During an action each addition is recorded in its results. A place outside the list
  // throws.

  /// As the next one.
  virtual void AddEAD(const ExpectedActionData_core& ead) { addEADAtIndex(ead, 0); }
  virtual void InsertEAD(const ExpectedActionData_core& ead, int32_t index) { addEADAtIndex(ead, index); }
  /// As the next ones, in the order of the list.
  void AddListOfEAD(const std::vector<Owned<ExpectedActionData_core>>& list);
  /// Behind the expected element with that id, or behind the next one where there is none.
  void InsertEADAfterTimelineElementOfId(const ExpectedActionData_core& ead, int32_t afterTimelineElementId);
  void InsertListOfEADAfterTimelineElementOfId(const std::vector<Owned<ExpectedActionData_core>>& list,
                                               int32_t afterTimelineElementId);
  /// False where no such action is expected: then nothing is added.
  template <typename T>
  bool AddEADAfterFirstOccurenceOfExpectedAction(const ExpectedActionData_core& ead) {
    return addBesideFirst<T>(ead, 1);
  }
  template <typename T>
  bool AddEADBeforeFirstOccurenceOfExpectedAction(const ExpectedActionData_core& ead) {
    return addBesideFirst<T>(ead, 0);
  }
  /// With an id from outside, and without a record.
  void addEADWithTimelineId(const ExpectedActionData_core& ead, int32_t index, int32_t timelineId);
  /// Takes an addition back. A later one gets its id again, so that a repeated action finds the ids that it had.
  ActionStatus_core UndoAddEAD(int32_t elementId);

  // Moving.

  /// The element that this answer belongs to, as getExpectedTimelineElementFromExpectedAction finds it. For an answer
  /// that is always legal it may also be the next one of anybody.
  TimelineElement_core* FindElementFor(const PerformedActionData_core& pad) const;
  /// Throws for an answer to nothing that is expected.
  void MoveExpectedActionToCurrent(const PerformedActionData_core& pad);
  void MoveCurrentActionToDone();
  ActionStatus_core MoveActionFromDoneToCurrent(TimelineElement_core& element);
  /// The newest one of this player or of the controller.
  ActionStatus_core MoveLastDoneActionToCurrent(int32_t playerId);
  /// Without its answer, as the next one.
  void MoveCurrentActionToExpected();
  ActionStatus_core AddRADToCurrentAction(const ResultActionData_core& rad);
  void AddActionsToDone(const std::vector<Owned<TimelineElement_core>>& list);
  /// Without an answer.
  template <typename T>
  void MoveExpectedActionsToDone(int32_t playerId) {
    for (const auto* element : GetExpectedTimelineElementOfExpectedType<T>(playerId)) {
      DoneActions.List.push_back(take(ExpectedActions, *element));
    }
  }
  template <typename T>
  void RemoveExpectedActions(int32_t playerId) {
    for (const auto* element : GetExpectedTimelineElementOfExpectedType<T>(playerId)) take(ExpectedActions, *element);
  }

  // What is expected, next one first.

  TimelineElement_core* GetFirstExpectedTimelineElement() const;
  ExpectedActionData_core* GetFirstExpected() const;
  /// What this player may answer now: the next one if it is his, and in a parallel turn his first one before the next
  /// change of the turn type.
  TimelineElement_core* getExpectedTimelineElementFromExpectedAction(int32_t playerId) const;
  /// -1 where there is none.
  template <typename T>
  int32_t GetIndexOfFistEADOfType(int32_t playerId) const {
    const auto found =
        std::ranges::find_if(ExpectedActions, [&](const auto& element) { return expects<T>(*element, playerId); });
    return found == ExpectedActions.end() ? -1 : static_cast<int32_t>(found - ExpectedActions.begin());
  }
  template <typename T>
  Elements GetExpectedTimelineElementOfExpectedType(int32_t ownerId) const {
    return GetExpectedTimelineElementOfExpectedTypeUntilU<T, void>(ownerId);
  }
  /// Up to and including the first U of anybody.
  template <typename T, typename U>
  Elements GetExpectedTimelineElementOfExpectedTypeUntilU(int32_t ownerId) const {
    return collect(ExpectedActions.List, [&](const TimelineElement_core& element) {
      return Step{expects<T>(element, ownerId), expects<U>(element, AnyPlayer)};
    });
  }

  // What was done, newest first.

  /// Number `offset` of those whose expected action was this player's.
  TimelineElement_core* GetLastDoneTimelineElement(int32_t playerId = AnyPlayer, int32_t offset = 0) const;
  PerformedActionData_core* GetLastPerformedAction(int32_t offset = 0) const;
  TimelineElement_core* GetLastDoneNotAutomaticTimelineElement(int32_t playerId) const;
  TimelineElement_core* GetLastDoneTimelineElementFromDoneActions(int32_t playerId,
                                                                  bool includeControllerActionPlayerID) const;
  TimelineElement_core* GetDoneTimelineListElementWithId(int32_t id) const;
  /// The newest action of a player with all automatic ones after it, oldest first. In a parallel turn it reaches back
  /// to the beginning of that turn, unless these are ignored.
  Elements GetAllLastDoneTimelineElements(bool ignoreParallelTurns) const;
  template <typename T>
  Elements GetDoneTimelineElementOfExpectedType(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) { return Step{expects<T>(element, ownerId), false}; });
  }
  /// The unbroken row of them at the end.
  template <typename T>
  Elements GetDoneTimelineElementOfExpectedTypeUntilOtherAction(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, ownerId);
      return Step{isOne, !isOne};
    });
  }
  /// All that were answered, up to and including the newest answer T.
  template <typename T>
  Elements GetAllDoneActionsUntilTIncludingT(int32_t ownerID) const {
    return collectDone([&](const TimelineElement_core& element) {
      return Step{static_cast<bool>(element.PAD), answers<T>(element, ownerID)};
    });
  }
  /// Answers T of this player, back to his newest answer U or to a T of somebody else.
  template <typename T, typename U>
  Elements GetGetDoneActionOfTypeExpectedTypeTUntilU(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) {
      const bool isOne = answers<T>(element, ownerId);
      return Step{isOne, !isOne && (answers<U>(element, ownerId) || answers<T>(element, AnyPlayer))};
    });
  }
  /// The same by what was expected. Within parallel turns, actions of others do not end it.
  template <typename T, typename U>
  Elements GetGetDoneTimelineElementOfTypeExpectedTypeTUntilU(int32_t ownerId) const {
    bool isParallel = CurrentTurnType == TurnType_core::Parallel;
    return collectDone([&](const TimelineElement_core& element) {
      if (expects<ChangeCurrentTurnTypeEAD_core>(element, AnyPlayer)) {
        isParallel = !isParallel;
        return Step{};
      }
      const bool isOne = expects<T>(element, ownerId);
      return Step{isOne, !isOne && (expects<U>(element, ownerId) || (!isParallel && expects<T>(element, AnyPlayer)))};
    });
  }
  /// None where a G is newer.
  template <typename T, typename G>
  TimelineElement_core* GetLastDoneTimelineElementWithEADOfTypeTBeforeTypeG() const {
    return findDone([](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, AnyPlayer);
      return Step{isOne, !isOne && expects<G>(element, AnyPlayer)};
    });
  }
  /// Answered by exactly a T.
  template <typename T>
  TimelineElement_core* GetLastDoneOfType(int32_t playerId) const {
    return findDone([&](const TimelineElement_core& element) {
      return Step{answers<T>(element, playerId) && IsExactly<T>(*element.PAD), false};
    });
  }
  /// The same for one player only: AnyPlayer finds nothing.
  template <typename T>
  TimelineElement_core* GetLastDoneOfTypeForPlayer(int32_t playerId) const {
    return playerId == AnyPlayer ? nullptr : GetLastDoneOfType<T>(playerId);
  }
  /// Answered by exactly the class of this answer.
  TimelineElement_core* GetLastDoneActionWithCertainPAD(const PerformedActionData_core& pad) const;
  /// How many of them stand in unbroken rows before and after this moment.
  template <typename T>
  int32_t GetSoroundingActionsOfTypeCount(int32_t playerId) const {
    const auto next = collect(ExpectedActions.List, [&](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, playerId);
      return Step{isOne, !isOne};
    });
    return static_cast<int32_t>(GetDoneTimelineElementOfExpectedTypeUntilOtherAction<T>(playerId).size() + next.size());
  }

  // For the log.

  void DebugLogExpected() const;
  /// -1 for all.
  void DebugLastDone(int32_t howMany) const;

private:
  /// What a walk along the elements does with one of them.
  struct Step {
    bool IsWanted = false;
    bool IsLast = false;
  };

  static bool isOf(int32_t owner, int32_t playerId) { return playerId == AnyPlayer || owner == playerId; }
  template <typename T>
  static bool expects(const TimelineElement_core& element, int32_t playerId) {
    if constexpr (std::is_void_v<T>)
      return false;
    else
      return dynamic_cast<const T*>(element.EAD.get()) && isOf(element.EAD->OwnerPlayerId, playerId);
  }
  template <typename T>
  static bool answers(const TimelineElement_core& element, int32_t playerId) {
    return dynamic_cast<const T*>(element.PAD.get()) && isOf(element.PAD->OwnerPlayerId, playerId);
  }

  template <std::ranges::range Range, typename Judge>
  static Elements collect(const Range& elements, Judge judge) {
    Elements found;
    for (const auto& element : elements) {
      const Step step = judge(*element);
      if (step.IsWanted) found.push_back(element.get());
      if (step.IsLast) break;
    }
    return found;
  }
  template <typename Judge>
  Elements collectDone(Judge judge) const {
    return collect(std::views::reverse(DoneActions.List), judge);
  }
  template <typename Judge>
  TimelineElement_core* findDone(Judge judge) const {
    const auto found = collectDone([&](const TimelineElement_core& element) {
      const Step step = judge(element);
      return Step{step.IsWanted, step.IsWanted || step.IsLast};
    });
    return found.empty() ? nullptr : found.front();
  }

  /// The one place that gives ids.
  void addEADAtIndex(const ExpectedActionData_core& ead, int32_t index);
  int32_t placeBehind(int32_t timelineElementId) const;
  template <typename T>
  bool addBesideFirst(const ExpectedActionData_core& ead, int32_t distance) {
    const int32_t index = GetIndexOfFistEADOfType<T>(AnyPlayer);
    if (index >= 0) addEADAtIndex(ead, index + distance);
    return index >= 0;
  }
  static Owned<TimelineElement_core> take(DozezList_core<TimelineElement_core>& list,
                                          const TimelineElement_core& element);

  int32_t lastUsedId = 0;
  /// Of additions that were taken back, the next one last.
  std::vector<int32_t> idsToReuse;

public:
  using Contents = FieldsOf<&Timeline_core::ExpectedActions, &Timeline_core::DoneActions, &Timeline_core::CurrentAction,
                            &Timeline_core::CurrentTurnType, &Timeline_core::lastUsedId, &Timeline_core::idsToReuse>;
};

}  // namespace game
