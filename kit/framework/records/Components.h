#pragma once

#include "kit/framework/records/ActionData.h"

// The components that the framework itself uses. Each comment begins with the object that has the component.

namespace game {

/// On an expected action: whether the game answers it by itself.
class AutomationTypeComponent_core : public RecordOf<AutomationTypeComponent_core, Component_core> {
public:
  AutomationTypeComponent_core() = default;
  explicit AutomationTypeComponent_core(AutomationType_core automationType) : AutomationType(automationType) {}

  AutomationType_core AutomationType = AutomationType_core::Invalid;
  using Contents = FieldsOf<&AutomationTypeComponent_core::AutomationType>;
};

/// On a virtual expected action: the concrete one that was answered.
class ConcreteExpected_core : public RecordOf<ConcreteExpected_core, Component_core> {
public:
  ConcreteExpected_core() = default;
  explicit ConcreteExpected_core(const ExpectedActionData_core& expected) : Expected(expected) {}

  Owned<ExpectedActionData_core> Expected;
  using Contents = FieldsOf<&ConcreteExpected_core::Expected>;
};

/// On an expected action: an earlier element of the timeline on which it depends. If that was skipped, this action is
/// skipped, too.
class ReferencedTimelineElementID_core : public RecordOf<ReferencedTimelineElementID_core, Component_core> {
public:
  ReferencedTimelineElementID_core() = default;
  explicit ReferencedTimelineElementID_core(int32_t elementId) : ReferencedTimelineElementId(elementId) {}

  int32_t ReferencedTimelineElementId = 0;
  using Contents = FieldsOf<&ReferencedTimelineElementID_core::ReferencedTimelineElementId>;
};

/// On an expected action: a number for its cause, which each game defines itself.
class ExpectedActionDataSource_core : public RecordOf<ExpectedActionDataSource_core, Component_core> {
public:
  ExpectedActionDataSource_core() = default;
  explicit ExpectedActionDataSource_core(int32_t sourceTypeId) : SourceTypeId(sourceTypeId) {}

  int32_t SourceTypeId = 0;
  using Contents = FieldsOf<&ExpectedActionDataSource_core::SourceTypeId>;
};

/// On a system: whether it changes the lists of expected actions.
class ExpectedActionListUpdatingBehaviourComponent_core
    : public RecordOf<ExpectedActionListUpdatingBehaviourComponent_core, Component_core> {
public:
  ExpectedActionListUpdatingBehaviourComponent_core() = default;
  explicit ExpectedActionListUpdatingBehaviourComponent_core(ExpectedActionListUpdatingBehaviour_core behaviour)
      : Behaviour(behaviour) {}

  ExpectedActionListUpdatingBehaviour_core Behaviour = ExpectedActionListUpdatingBehaviour_core::Invalid;
  using Contents = FieldsOf<&ExpectedActionListUpdatingBehaviourComponent_core::Behaviour>;
};

/// On a line of a board: whether the line is blocked.
class BlockedLineComponent_core : public RecordOf<BlockedLineComponent_core, Component_core> {
public:
  BlockedLineComponent_core() = default;
  explicit BlockedLineComponent_core(BoardLineBlockedState_core blockedState) : BlockedState(blockedState) {}

  BoardLineBlockedState_core BlockedState = BoardLineBlockedState_core::Invalid;
  using Contents = FieldsOf<&BlockedLineComponent_core::BlockedState>;
};

/// On an answer: it is accepted even if nothing is expected of its owner. On an expected action: the game doesn't wait
/// for its answer.
class AlwaysLegalTag_core : public RecordOf<AlwaysLegalTag_core, Component_core> {};
/// On an expected action that was cancelled. The model passes over it.
class CancelledTag_Core : public RecordOf<CancelledTag_Core, Component_core> {};
/// On an expected action whose conditions aren't fulfilled. The model adds and removes this component, and passes over
/// such actions.
// Misspelt: ConditionNotFulfilled_Core.
class ConditionNotFullfilled_Core : public RecordOf<ConditionNotFullfilled_Core, Component_core> {};
/// On an element of the timeline that was answered automatically.
class DoneAutomaticallyTag_Core : public RecordOf<DoneAutomaticallyTag_Core, Component_core> {};

/// On an answer: a change of a statistic, or an unlocked achievement.
class AchievementOrStatChanged_core : public Component_core {};

}  // namespace game
