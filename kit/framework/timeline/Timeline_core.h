#pragma once

#include <ranges>

#include "kit/framework/records/ActionStatus_core.h"
#include "kit/framework/records/BuiltInActions.h"
#include "kit/framework/records/DozezList_core.h"
#include "kit/framework/timeline/TimelineElement_core.h"

namespace game {

/// All actions of a game: the expected ones, next one first; the current one; and the done ones, oldest first. What is
/// added to the timeline is copied. In a parallel turn, all players act at the same time. In queries, AnyPlayer stands
/// for all players, and a class includes its derived ones, unless the comment says "exactly".
class Timeline_core : public RecordOf<Timeline_core, EntityRecord> {
public:
  using Elements = std::vector<TimelineElement_core*>;
  static constexpr int32_t AnyPlayer = LogicConsts_core::InvalidId;

  DozezList_core<TimelineElement_core> ExpectedActions;
  DozezList_core<TimelineElement_core> DoneActions;
  /// The action that is being performed; empty at other times.
  Owned<TimelineElement_core> CurrentAction;
  TurnType_core CurrentTurnType = TurnType_core::InSeries;

  // Adding expected actions. During an action, each addition is recorded in its results. An index outside the list
  // throws.

  /// Adds an action as the next one.
  virtual void AddEAD(const ExpectedActionData_core& ead) { addEADAtIndex(ead, 0); }
  virtual void InsertEAD(const ExpectedActionData_core& ead, int32_t index) { addEADAtIndex(ead, index); }
  /// Adds actions as the next ones, in the order of the list.
  void AddListOfEAD(const std::vector<Owned<ExpectedActionData_core>>& list);
  /// Adds an action after the expected element with this id. If there is none, adds it after the next expected action.
  void InsertEADAfterTimelineElementOfId(const ExpectedActionData_core& ead, int32_t afterTimelineElementId);
  void InsertListOfEADAfterTimelineElementOfId(const std::vector<Owned<ExpectedActionData_core>>& list,
                                               int32_t afterTimelineElementId);
  /// Adds an action after the first expected one of class T. If there is none, returns false and adds nothing.
  template <typename T>
  bool AddEADAfterFirstOccurenceOfExpectedAction(const ExpectedActionData_core& ead) {
    return addBesideFirst<T>(ead, 1);
  }
  template <typename T>
  bool AddEADBeforeFirstOccurenceOfExpectedAction(const ExpectedActionData_core& ead) {
    return addBesideFirst<T>(ead, 0);
  }
  /// Adds an action with a given id, without recording that in the results.
  void addEADWithTimelineId(const ExpectedActionData_core& ead, int32_t index, int32_t timelineId);
  /// Undoes the addition of an expected action. The next added action gets the same id, so that a repeated action leads
  /// to the same ids again.
  ActionStatus_core UndoAddEAD(int32_t elementId);

  // Moving elements.

  /// The expected element to which this answer belongs, as getExpectedTimelineElementFromExpectedAction finds it. If
  /// there is none, an answer with AlwaysLegalTag_core belongs to the next element of any player.
  TimelineElement_core* FindElementFor(const PerformedActionData_core& pad) const;
  /// Makes the expected element of this answer the current one, and stores the answer in it. Throws if there is no such
  /// element.
  void MoveExpectedActionToCurrent(const PerformedActionData_core& pad);
  void MoveCurrentActionToDone();
  ActionStatus_core MoveActionFromDoneToCurrent(TimelineElement_core& element);
  /// Makes the newest done action of this player or of the controller the current one again.
  ActionStatus_core MoveLastDoneActionToCurrent(int32_t playerId);
  /// Makes the current action the next expected one, and removes its answer.
  void MoveCurrentActionToExpected();
  ActionStatus_core AddRADToCurrentAction(const ResultActionData_core& rad);
  void AddActionsToDone(const std::vector<Owned<TimelineElement_core>>& list);
  /// Moves all expected actions of class T to the done ones, without an answer.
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

  // Queries for expected actions, next one first.

  TimelineElement_core* GetFirstExpectedTimelineElement() const;
  ExpectedActionData_core* GetFirstExpected() const;
  /// The element that this player may answer now: the next one if it's his; in a parallel turn also his first one
  /// before the next change of the turn type. Null if there is none.
  TimelineElement_core* getExpectedTimelineElementFromExpectedAction(int32_t playerId) const;
  /// The index of the first expected action of class T; -1 if there is none.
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
  /// The expected actions of class T, up to the first expected action of class U of any player.
  template <typename T, typename U>
  Elements GetExpectedTimelineElementOfExpectedTypeUntilU(int32_t ownerId) const {
    return collect(ExpectedActions.List, [&](const TimelineElement_core& element) {
      return Step{expects<T>(element, ownerId), expects<U>(element, AnyPlayer)};
    });
  }

  // Queries for done actions, newest first.

  /// The newest done action that was expected of this player, after skipping `offset` newer ones.
  TimelineElement_core* GetLastDoneTimelineElement(int32_t playerId = AnyPlayer, int32_t offset = 0) const;
  PerformedActionData_core* GetLastPerformedAction(int32_t offset = 0) const;
  TimelineElement_core* GetLastDoneNotAutomaticTimelineElement(int32_t playerId) const;
  TimelineElement_core* GetLastDoneTimelineElementFromDoneActions(int32_t playerId,
                                                                  bool includeControllerActionPlayerID) const;
  TimelineElement_core* GetDoneTimelineListElementWithId(int32_t id) const;
  /// The newest action of a player with all automatic ones after it, oldest first. In a parallel turn, also all other
  /// actions since the beginning of that turn, unless `ignoreParallelTurns` is set.
  Elements GetAllLastDoneTimelineElements(bool ignoreParallelTurns) const;
  template <typename T>
  Elements GetDoneTimelineElementOfExpectedType(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) { return Step{expects<T>(element, ownerId), false}; });
  }
  /// The newest actions of class T, back to the first other action.
  template <typename T>
  Elements GetDoneTimelineElementOfExpectedTypeUntilOtherAction(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, ownerId);
      return Step{isOne, !isOne};
    });
  }
  /// All answered actions, back to the newest answer of class T, which is included.
  template <typename T>
  Elements GetAllDoneActionsUntilTIncludingT(int32_t ownerID) const {
    return collectDone([&](const TimelineElement_core& element) {
      return Step{static_cast<bool>(element.PAD), answers<T>(element, ownerID)};
    });
  }
  /// The actions that this player answered with a T, back to his newest answer U or to a T of another player.
  template <typename T, typename U>
  Elements GetGetDoneActionOfTypeExpectedTypeTUntilU(int32_t ownerId) const {
    return collectDone([&](const TimelineElement_core& element) {
      const bool isOne = answers<T>(element, ownerId);
      return Step{isOne, !isOne && (answers<U>(element, ownerId) || answers<T>(element, AnyPlayer))};
    });
  }
  /// The actions that were expected of this player as a T, back to the newest one that was expected of him as a U, or
  /// of another player as a T. Within parallel turns, actions of other players don't end the search.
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
  /// The newest done action that was expected as a T; null if a G is newer.
  template <typename T, typename G>
  TimelineElement_core* GetLastDoneTimelineElementWithEADOfTypeTBeforeTypeG() const {
    return findDone([](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, AnyPlayer);
      return Step{isOne, !isOne && expects<G>(element, AnyPlayer)};
    });
  }
  /// The newest action whose answer is of exactly class T.
  template <typename T>
  TimelineElement_core* GetLastDoneOfType(int32_t playerId) const {
    return findDone([&](const TimelineElement_core& element) {
      return Step{answers<T>(element, playerId) && IsExactly<T>(*element.PAD), false};
    });
  }
  /// The newest action of this player whose answer is of exactly class T; null for AnyPlayer.
  template <typename T>
  TimelineElement_core* GetLastDoneOfTypeForPlayer(int32_t playerId) const {
    return playerId == AnyPlayer ? nullptr : GetLastDoneOfType<T>(playerId);
  }
  /// The newest action whose answer is of exactly the same class as `pad`.
  TimelineElement_core* GetLastDoneActionWithCertainPAD(const PerformedActionData_core& pad) const;
  /// How many actions of class T were done last and are expected next, without any other one between them.
  template <typename T>
  int32_t GetSoroundingActionsOfTypeCount(int32_t playerId) const {  // Misspelt: GetSurroundingActionsOfTypeCount.
    const auto next = collect(ExpectedActions.List, [&](const TimelineElement_core& element) {
      const bool isOne = expects<T>(element, playerId);
      return Step{isOne, !isOne};
    });
    return static_cast<int32_t>(GetDoneTimelineElementOfExpectedTypeUntilOtherAction<T>(playerId).size() + next.size());
  }

  // These functions write actions to the log.

  void DebugLogExpected() const;
  /// Logs the newest `howMany` done actions, or all for -1.
  void DebugLastDone(int32_t howMany) const;

private:
  /// What a search decides about an element: whether it is a result, and whether the search ends with it.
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

  /// Adds an expected action, and gives an id to its new element.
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
  /// The ids of undone additions. The last one is used next.
  std::vector<int32_t> idsToReuse;

public:
  using Contents = FieldsOf<&Timeline_core::ExpectedActions, &Timeline_core::DoneActions, &Timeline_core::CurrentAction,
                            &Timeline_core::CurrentTurnType, &Timeline_core::lastUsedId, &Timeline_core::idsToReuse>;
};

}  // namespace game
