#pragma once

#include <functional>

#include "kit/framework/records/ActionStatus_core.h"
#include "kit/framework/records/BuiltInActions.h"

// The systems that know the rules of the actions. Each model has its own ones.

namespace game {

class GameModel_core;

/// The actions that a player may do now: the expected one of the timeline, and those that systems add. The entries are
/// shared with the timeline, and stay valid as long as the list.
using ExpectedActionsList = std::vector<std::shared_ptr<ExpectedActionData_core>>;

/// A system that can change the lists of expected actions.
class ExpectedActionsSystem_core : public Entity_core {
public:
  explicit ExpectedActionsSystem_core(GameModel_core& gameModel) : gameModel(gameModel) {}
  virtual ~ExpectedActionsSystem_core() = default;

  /// Adds entries to the list or removes some. Returns True if the list has changed; then all systems are called again.
  virtual Boolean_core UpdateExpectedActionsList(ExpectedActionsList& eadList) = 0;
  /// Whether the system changes lists of expected actions (the default). If not, UpdateExpectedActionsList is never
  /// called.
  ExpectedActionListUpdatingBehaviour_core GetUpdateBehaviour() const;

protected:
  void setUpdateBehaviour(ExpectedActionListUpdatingBehaviour_core behaviour);

  GameModel_core& gameModel;
};

/// A system that never changes the lists, for actions that only the timeline expects.
class SilentExpectedActionsSystem : public ExpectedActionsSystem_core {
public:
  explicit SilentExpectedActionsSystem(GameModel_core& gameModel) : ExpectedActionsSystem_core(gameModel) {
    setUpdateBehaviour(ExpectedActionListUpdatingBehaviour_core::NeverUpdates);
  }
  Boolean_core UpdateExpectedActionsList(ExpectedActionsList&) override { return Boolean_core::False; }
};

/// Judges, applies and undoes the answers to one kind of expected action. Derive from PerformedActionsSystemOf.
class PerformedActionsSystem_core : public Entity_core {
public:
  PerformedActionsSystem_core(const RecordClass& expectedActionType, const RecordClass& performedActionType,
                              GameModel_core& gameModel)
      : ExpectedActionType(expectedActionType), PerformedActionType(performedActionType), gameModel(gameModel) {}
  virtual ~PerformedActionsSystem_core() = default;

  const RecordClass& ExpectedActionType;
  const RecordClass& PerformedActionType;

  /// Whether the rules allow the answer. Only called if the action is expected.
  virtual ActionStatus_core IsActionLegal(const PerformedActionData_core& pad) = 0;
  /// Applies the answer, which belongs to the current action of the timeline. Each change must be recorded there as a
  /// result, or be undone by UndoPerformAction.
  virtual ActionStatus_core PerformAction(const PerformedActionData_core& pad) = 0;
  /// Undoes the changes that aren't recorded as results. The results are undone afterwards.
  virtual ActionStatus_core UndoPerformAction(const PerformedActionData_core& pad) = 0;
  /// Whether the answer can be undone. Only called if the expected action doesn't decide that.
  virtual ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) = 0;
  /// Whether the model answers the expected action by itself now. Override it for actions of the type DynamicAutomatic.
  virtual Boolean_core IsActionAutomaticNow(const ExpectedActionData_core& ead);
  /// The automatic answer; empty if there is none.
  virtual Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core& ead);

protected:
  /// Whether the expected action depends on an earlier one that was skipped.
  bool isActionAutomaticReferencedElementWise(const ExpectedActionData_core& ead) const;

  GameModel_core& gameModel;
};

/// The base of the system for one kind of action. Expected is the class of the expected action, Performed that of the
/// answer. By default, every answer is legal and changes nothing.
template <typename Expected, typename Performed>
class PerformedActionsSystemOf : public PerformedActionsSystem_core {
public:
  explicit PerformedActionsSystemOf(GameModel_core& gameModel)
      : PerformedActionsSystem_core(ClassOf<Expected>(), ClassOf<Performed>(), gameModel) {}

  ActionStatus_core IsActionLegal(const PerformedActionData_core& pad) final { return judge(as(pad)); }
  ActionStatus_core PerformAction(const PerformedActionData_core& pad) final { return apply(as(pad)); }
  ActionStatus_core UndoPerformAction(const PerformedActionData_core& pad) final { return takeBack(as(pad)); }
  ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) final { return judgeUndo(as(pad)); }

protected:
  virtual ActionStatus_core judge(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core apply(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core takeBack(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core judgeUndo(const Performed&) { return ActionStatus_core::Ok; }

private:
  static const Performed& as(const PerformedActionData_core& pad) { return dynamic_cast<const Performed&>(pad); }
};

/// Undoes one kind of result.
class ResultActionsSystem_core : public Entity_core {
public:
  ResultActionsSystem_core(const RecordClass& resultActionType, GameModel_core& gameModel)
      : ResultActionType(resultActionType), gameModel(gameModel) {}
  virtual ~ResultActionsSystem_core() = default;

  const RecordClass& ResultActionType;

  virtual ActionStatus_core UndoResult(const ResultActionData_core& rad) = 0;

protected:
  GameModel_core& gameModel;
};

template <typename Result>
class ResultActionsSystemOf : public ResultActionsSystem_core {
public:
  explicit ResultActionsSystemOf(GameModel_core& gameModel) : ResultActionsSystem_core(ClassOf<Result>(), gameModel) {}

  ActionStatus_core UndoResult(const ResultActionData_core& rad) final {
    return undo(dynamic_cast<const Result&>(rad));
  }

protected:
  virtual ActionStatus_core undo(const Result& result) = 0;
};

/// The systems of a model. A record's system is found by exactly the class of the record.
class IActionSystems_core {
public:
  virtual ~IActionSystems_core() = default;

  virtual void AddActionsSystems(std::unique_ptr<ExpectedActionsSystem_core> eadSystem,
                                 std::unique_ptr<PerformedActionsSystem_core> padSystem) = 0;
  virtual void AddResultSystem(std::unique_ptr<ResultActionsSystem_core> newResultSystem) = 0;
  // These functions return null if there is no system for the record.
  virtual ResultActionsSystem_core* GetResponsibleResultSystem(const ResultActionData_core& rad) const = 0;
  virtual PerformedActionsSystem_core* GetResponsibleActionSystem(const PerformedActionData_core& pad) const = 0;
  virtual PerformedActionsSystem_core* GetResponsibleActionSystem(const ExpectedActionData_core& ead) const = 0;
  /// Calls `action` for all systems that change the lists of expected actions, in the order in which they were added.
  virtual void ForEachExpectedActionsSystem(const std::function<void(ExpectedActionsSystem_core&)>& action) const = 0;
};

}  // namespace game
