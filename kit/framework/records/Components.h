#pragma once

#include "kit/framework/records/ActionData.h"

// The facts that the framework itself attaches and reads.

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

/// On an expected action: an earlier element of the timeline on which it depends. Where that was skipped, it is too.
class ReferencedTimelineElementID_core : public RecordOf<ReferencedTimelineElementID_core, Component_core> {
public:
  ReferencedTimelineElementID_core() = default;
  explicit ReferencedTimelineElementID_core(int32_t elementId) : ReferencedTimelineElementId(elementId) {}

  int32_t ReferencedTimelineElementId = 0;
  using Contents = FieldsOf<&ReferencedTimelineElementID_core::ReferencedTimelineElementId>;
};

/// On an expected action: the game's own number for what has caused it.
class ExpectedActionDataSource_core : public RecordOf<ExpectedActionDataSource_core, Component_core> {
public:
  ExpectedActionDataSource_core() = default;
  explicit ExpectedActionDataSource_core(int32_t sourceTypeId) : SourceTypeId(sourceTypeId) {}

  int32_t SourceTypeId = 0;
  using Contents = FieldsOf<&ExpectedActionDataSource_core::SourceTypeId>;
};

/// On a system: whether it adds to the lists of expected actions.
class ExpectedActionListUpdatingBehaviourComponent_core
    : public RecordOf<ExpectedActionListUpdatingBehaviourComponent_core, Component_core> {
public:
  ExpectedActionListUpdatingBehaviourComponent_core() = default;
  explicit ExpectedActionListUpdatingBehaviourComponent_core(ExpectedActionListUpdatingBehaviour_core behaviour)
      : Behaviour(behaviour) {}

  ExpectedActionListUpdatingBehaviour_core Behaviour = ExpectedActionListUpdatingBehaviour_core::Invalid;
  using Contents = FieldsOf<&ExpectedActionListUpdatingBehaviourComponent_core::Behaviour>;
};

/// On a line of a board.
class BlockedLineComponent_core : public RecordOf<BlockedLineComponent_core, Component_core> {
public:
  BlockedLineComponent_core() = default;
  explicit BlockedLineComponent_core(BoardLineBlockedState_core blockedState) : BlockedState(blockedState) {}

  BoardLineBlockedState_core BlockedState = BoardLineBlockedState_core::Invalid;
  using Contents = FieldsOf<&BlockedLineComponent_core::BlockedState>;
};

/// On an answer: it is right also where nothing is expected of its owner. On expected actions: they are no reason to
/// wait.
class AlwaysLegalTag_core : public RecordOf<AlwaysLegalTag_core, Component_core> {};
/// On an expected action: it can't be answered any more. The model passes over it.
class CancelledTag_Core : public RecordOf<CancelledTag_Core, Component_core> {};
/// On an expected action whose conditions do not hold. The model attaches it, takes it away, and passes over such ones.
class ConditionNotFullfilled_Core : public RecordOf<ConditionNotFullfilled_Core, Component_core> {};
/// On an element of the timeline that no player has answered.
class DoneAutomaticallyTag_Core : public RecordOf<DoneAutomaticallyTag_Core, Component_core> {};

/// On an answer: what it means for statistics and achievements.
class AchievementOrStatChanged_core : public Component_core {};

}  // namespace game
